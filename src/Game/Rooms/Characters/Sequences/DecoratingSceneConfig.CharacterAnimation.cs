using System.Text.Json.Serialization;

namespace Corvella.Rooms;

public sealed partial class DecoratingSceneConfig
{
    /// <summary>
    /// What one character does, says and looks at, in three lists of timed parts that are played at the same time.
    /// </summary>
    public sealed class CharacterAnimation
    {
        private readonly AnimationPartPlayer partPlayer = new();
        private readonly AnimationPartPlayer textPartPlayer = new();
        private readonly AnimationPartPlayer lookPartPlayer = new();
        private readonly IAnimationPartPlayer[] players;

        public CharacterAnimation() => players = [partPlayer, textPartPlayer, lookPartPlayer];

        public List<AnimationPart> animationParts { get; set; } = [];

        public List<TextAnimationPart> textAnimations { get; set; } = [];

        public List<LookAnimationPart> lookAnimations { get; set; } = [];

        /// <summary>The list that contains this animation.</summary>
        [JsonIgnore]
        public AnimationsList? animationList { get; set; }

        public bool isAnimationActive => Array.Exists(players, static player => player.isAnimationActive);

        public void StartAnimation(CharacterAvatar avatar)
        {
            partPlayer.Init(animationParts);
            textPartPlayer.Init(textAnimations);
            lookPartPlayer.Init(lookAnimations);
            foreach (IAnimationPartPlayer player in players)
            {
                player.StartAnimation(avatar);
            }
        }

        public void UpdateAnimation(float deltaTime, CharacterAvatar avatar)
        {
            foreach (IAnimationPartPlayer player in players)
            {
                player.UpdateAnimation(deltaTime, avatar);
            }
        }
    }
}
