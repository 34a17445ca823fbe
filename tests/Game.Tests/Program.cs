using Corvella.Game.Tests.Persistence;
using Corvella.Game.Tests.Rooms;

// Some tests start this assembly as a separate process, which they kill.
switch (args)
{
    case [KilledSaves.Command, var folder]:
        KilledSaves.SaveUntilKilled(folder);
        break;
    case [KilledPurchases.Command, var folder]:
        KilledPurchases.FurnishUntilKilled(folder);
        break;
}
