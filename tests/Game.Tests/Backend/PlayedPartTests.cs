using System.Reflection;
using Corvella.Backend;
using Corvella.Engine;
using Corvella.Persistence;

namespace Corvella.Game.Tests.Backend;

/// <summary>What makes a computer's progress overwrite another's.</summary>
public sealed class PlayedPartTests
{
    [Fact]
    public void No_switch_of_the_player_counts_as_play()
    {
        using HeadlessHost host = new();
        VxPlayerSettings player = VxPlayerSettings.instance;
        byte[] before = Played();

        Assert.All(
            typeof(VxPlayerSettings)
                .GetProperties()
                .Where(static property => property.CanWrite && property.PropertyType == typeof(bool)),
            property =>
            {
                property.SetValue(player, !(bool)property.GetValue(player)!);
                Assert.Equal(before, Played());
            }
        );

        byte[] Played() =>
            new ConflictResolverVxSpindra2015().WhatWasPlayed(
                "player.bytes",
                ProtoIO.SerializeToByteArray(player.Model)!
            );
    }
}
