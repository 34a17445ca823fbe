using ProtoBuf;

namespace ProtoModels;

/// <summary>Games played against the boss of each city.</summary>
[ProtoContract]
public sealed class CityBossesData
{
    [ProtoMember(1)]
    public List<CityBossData>? bosses { get; set; }

    /// <summary>The games against the boss of one city.</summary>
    [ProtoContract]
    public sealed class CityBossData
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public int timesPlayed { get; set; }

        [ProtoMember(3)]
        public int timesWon { get; set; }

        [ProtoMember(4)]
        public List<CityBossPlayerData>? playersData { get; set; }
    }

    /// <summary>The games against one of the boss's players.</summary>
    [ProtoContract]
    public sealed class CityBossPlayerData
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public int timesPlayed { get; set; }

        [ProtoMember(3)]
        public int timesWon { get; set; }

        [ProtoMember(4)]
        public int challengesWon { get; set; }
    }
}
