namespace Corvella.Game.Tests.Messages;

/// <summary>The decoder withstands damaged bytes.</summary>
public class DamagedMessagesTests
{
    [Fact]
    public void Damaged_bytes_neither_crash_nor_fill_the_memory()
    {
        DamagedMessages inputs = new(seed: 7);
        inputs.Run(20_000);
        Assert.InRange(inputs.Refused, 1, 19_999);
    }
}
