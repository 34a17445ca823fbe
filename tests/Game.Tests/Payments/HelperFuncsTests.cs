using System.Numerics;
using Corvella.Engine;
using Corvella.Payments;

namespace Corvella.Game.Tests.Payments;

/// <summary>The payment layer's helpers for amounts, times, addresses and screens.</summary>
public sealed class HelperFuncsTests
{
    [Theory]
    [InlineData(4.99, "4.99", "4.99")]
    [InlineData(19.99, "19.99", "19.99")]
    [InlineData(5, "5", "5")]
    [InlineData(4.5, "4.5", "4.5")]
    [InlineData(4.001, "4.01", "4")]
    [InlineData(4.00001, "4", "4")]
    [InlineData(99.9999, "100", "99.99")]
    public void Amounts_are_rounded_up_or_cut_to_cents(double cash, string roundedUp, string cut) =>
        Assert.Equal((roundedUp, cut), (HelperFuncs.AutoDoubleCash(cash), HelperFuncs.AutoDoubleCashOld(cash)));

    [Theory]
    [InlineData(3725, "01:02:05", "01:02:05")]
    [InlineData(86400, "24:00:00", "1d:00:00:00")]
    [InlineData(86401, "1 Day", "1d:00:00:01")]
    [InlineData(97300, "1Day3h", "1d:03:01:40")]
    [InlineData(172800, "2 Days", "2d:00:00:00")]
    public void Durations_are_written_short_or_in_full(long seconds, string brief, string full) =>
        Assert.Equal((brief, full), (HelperFuncs.TimeSpanToDate(seconds), HelperFuncs.TimeSpanToFullDate(seconds)));

    [Theory]
    [InlineData("Robin.F@example.co.uk", true, true)]
    [InlineData("robin@my-host.com", true, true)]
    [InlineData("robin@mail.host.info", true, true)]
    [InlineData("robin+shop@example.com", true, true)]
    [InlineData("robin@host..com", false, false)]
    [InlineData("robin@host.c0m", false, true)]
    [InlineData("robin@.com", false, false)]
    [InlineData("robin", false, false)]
    public void Mail_addresses_can_be_checked_strictly_or_by_the_old_rule(string text, bool isStrict, bool isOld) =>
        Assert.Equal((isStrict, isOld), (HelperFuncs.IsEmailString(text), HelperFuncs.IsEmailStringOld(text)));

    [Theory]
    [InlineData(1 << 20, 1 << 20)]
    [InlineData(32 << 20, 0)]
    public void A_compressed_text_cannot_fill_the_memory_when_it_is_unpacked(int length, int unpacked)
    {
        using HeadlessHost host = new();
        Assert.Equal(unpacked, HelperFuncs.ZipDecompress(HelperFuncs.ZipCompress(new string('a', length))).Length);
    }

    [Theory]
    [InlineData(400, 100, 20, 10, 200, 100, 400, 200)]
    [InlineData(100, 400, 20, 10, 100, 50, 100, 50)]
    [InlineData(100, 400, 10, 20, 100, 200, 200, 400)]
    public void AutoFitImage_fits_a_whole_picture_into_an_area_but_with_vectors_only_its_longer_side(
        float areaW,
        float areaH,
        float imageW,
        float imageH,
        float w,
        float h,
        float vectorW,
        float vectorH
    )
    {
        Assert.Equal(new Vector2(w, h), HelperFuncs.AutoFitImage(areaW, areaH, imageW, imageH));
        Assert.Equal(
            new Vector2(vectorW, vectorH),
            HelperFuncs.AutoFitImage(new Vector2(areaW, areaH), new Vector2(imageW, imageH))
        );
    }

    [Fact]
    public void An_animation_is_started_by_its_trigger_and_not_by_its_name()
    {
        using HeadlessHost host = new();
        Animator animator = new() { States = [new("idle", 1), new("wave", 2) { Trigger = "greet" }] };
        SceneObject figure = new("Figure") { Components = [animator] };
        figure.KeepAcrossScenes();

        HelperFuncs.PlayAnimatorByTigger(figure, "wave");
        Assert.True(HelperFuncs.CheckAnimatorPlayClipByName(figure, "idle"));

        HelperFuncs.PlayAnimatorByTigger(figure, "greet");
        Assert.True(HelperFuncs.CheckAnimatorPlayClipByName(figure, "wave"));
    }

    [Fact]
    public void IntervalTime_skips_missed_intervals_but_HighIntervalTime_makes_up_for_them()
    {
        using HeadlessHost host = new();
        IntervalTime plain = new(1);
        HighIntervalTime steady = new(1);

        host.Run(3.5f);

        Assert.Equal(1, Enumerable.Range(0, 9).Count(_ => plain.IsNextTime()));
        Assert.Equal(4, Enumerable.Range(0, 9).Count(_ => steady.IsNextTime()));
    }
}
