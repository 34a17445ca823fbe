using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's games in each multiplayer room, and the room's sponsorships.</summary>
[ProtoContract]
public sealed class MultiplayerRoomsData
{
    [ProtoMember(1)]
    public List<MultiplayerRoomData>? rooms { get; set; }

    /// <summary>The games and winnings in one room.</summary>
    [ProtoContract]
    public sealed class MultiplayerRoomData
    {
        [ProtoMember(1)]
        public int roomType { get; set; }

        [ProtoMember(2)]
        public string? roomName { get; set; }

        [ProtoMember(3)]
        public int timesPlayed { get; set; }

        [ProtoMember(4)]
        public bool seenUnlocked { get; set; }

        [ProtoMember(5)]
        public long totalCashWon { get; set; }

        [ProtoMember(6)]
        public int wonGames { get; set; }

        [ProtoMember(7)]
        public int wonGamesInRow { get; set; }

        [ProtoMember(8)]
        public RoomSponsorship? roomSponsorship { get; set; }

        /// <summary>The room's sponsorships, and when they were last renewed.</summary>
        [ProtoContract]
        public sealed class RoomSponsorship
        {
            [ProtoMember(1)]
            public List<Sponsorship>? sponsorships { get; set; }

            [ProtoMember(2)]
            public long timeOfLastUpdate { get; set; }

            [ProtoMember(3)]
            public long currentUpdateIteration { get; set; }

            /// <summary>Tasks, and the reward for all of them.</summary>
            [ProtoContract]
            public sealed class Sponsorship
            {
                [ProtoMember(1)]
                public Reward? reward { get; set; }

                [ProtoMember(2)]
                public List<Task>? tasks { get; set; }

                [ProtoMember(3)]
                public string? cueName { get; set; }

                [ProtoMember(4)]
                public bool isClaimed { get; set; }

                [ProtoMember(5)]
                public long currentUpdateIteration { get; set; }

                /// <summary>An amount of one currency.</summary>
                [ProtoContract]
                public sealed class Reward
                {
                    [ProtoMember(1)]
                    public Type type { get; set; }

                    [ProtoMember(2)]
                    public int cost { get; set; }

                    public enum Type
                    {
                        coins = 0,
                        vxdollars = 1,
                    }
                }

                /// <summary>A task that must be done a number of times, and its reward.</summary>
                [ProtoContract]
                public sealed class Task
                {
                    [ProtoMember(1)]
                    public Type type { get; set; }

                    [ProtoMember(2)]
                    public int count { get; set; }

                    [ProtoMember(3)]
                    public int countAchieved { get; set; }

                    [ProtoMember(4)]
                    public Reward? reward { get; set; }

                    [ProtoMember(5)]
                    public bool isRewardClaimed { get; set; }

                    [ProtoMember(6)]
                    public string? taskId { get; set; }

                    [ProtoMember(7)]
                    public bool isTaskCompleted { get; set; }

                    /// <summary>The kinds of tasks.</summary>
                    public enum Type
                    {
                        Win = 0,
                        Finish = 1,
                        Trickshot = 2,
                        Base = 3,
                    }
                }
            }
        }
    }
}
