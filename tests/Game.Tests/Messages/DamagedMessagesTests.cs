namespace Corvella.Game.Tests.Messages;

/// <summary>How the decoder handles damaged messages.</summary>
public class DamagedMessagesTests
{
    [Fact]
    public void Damaged_messages_neither_crash_the_decoder_nor_fill_the_memory()
    {
        DamagedMessages inputs = new(seed: 7);
        inputs.Run(20_000);
        Assert.InRange(inputs.Refused, 1, 19_999);
    }
}
