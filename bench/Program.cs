using BenchmarkDotNet.Running;
using Corvella.Game.Tests.Messages;

// "damaged-messages 1000000" feeds that many damaged inputs to the message decoder; all else goes to the benchmarks.
if (args is ["damaged-messages", var count])
{
    var inputs = new DamagedMessages(Environment.TickCount);
    inputs.Run(int.Parse(count));
    Console.WriteLine($"{inputs.Refused} of {count} inputs refused, at most {inputs.Memory / 1024} KB for one of them");
    return;
}
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
