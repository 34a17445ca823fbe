using Corvella.Game.Tests.Persistence;

// The tests run this assembly as a process of its own when they need one that dies.
if (args is [KilledSaves.Command, var folder])
{
    KilledSaves.SaveUntilKilled(folder);
}
