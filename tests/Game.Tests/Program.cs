using Corvella.Game.Tests.Persistence;
using Corvella.Game.Tests.Rooms;

// The tests run this assembly as a process of its own when they need one that dies.
if (args is [KilledSaves.Command, var folder])
{
    KilledSaves.SaveUntilKilled(folder);
}

if (args is [KilledPurchases.Command, var house])
{
    KilledPurchases.FurnishUntilKilled(house);
}
