using ProtoBuf;

namespace ProtoModels;

/// <summary>Games won in each city.</summary>
[ProtoContract]
public sealed class CitiesData
{
    [ProtoMember(1)]
    public List<CityData>? cities { get; set; }

    /// <summary>The wins in one city.</summary>
    [ProtoContract]
    public sealed class CityData
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public int numWon { get; set; }

        [ProtoMember(4)]
        public List<CityPlayerData>? playersData { get; set; }
    }

    /// <summary>The games against one player of a city.</summary>
    [ProtoContract]
    public sealed class CityPlayerData
    {
        [ProtoMember(1)]
        public string? id { get; set; }

        [ProtoMember(2)]
        public int timesPlayed { get; set; }

        [ProtoMember(3)]
        public int timesWon { get; set; }

        [ProtoMember(4)]
        public int challengesWon { get; set; }

        [ProtoMember(5)]
        public bool isShownWinStory { get; set; }
    }
}
