using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// What those at home do next. They say what fits the room at the player's next return, and anything only once; in
/// between they keep the player company in scenes without words, and now and then have something new to say.
/// </summary>
public sealed class SceneChoice
{
    /// <summary>Levels played between one chat and the next.</summary>
    private const int Silence = 4;

    /// <summary>Each evening may begin with a chat.</summary>
    private int levelsSinceWords = Silence;
    private int turn;

    private static Preferences Preferences => Host.Current.Preferences;

    public void OnLevelPlayed()
    {
        levelsSinceWords++;
        turn++;
    }

    /// <summary>What has words counts as heard, in this machine's preferences.</summary>
    public void OnPlayed(DecoratingSceneConfig.AnimationSequence scene, DecoratingScene room)
    {
        turn++;
        if (scene.hasWords)
        {
            levelsSinceWords = 0;
            Preferences.Set(KeyOf(scene, room), "");
            Preferences.Save();
        }
    }

    public DecoratingSceneConfig.AnimationSequence? Next(DecoratingScene room)
    {
        // The first that fits a finished room is its ending, and belongs to the last purchase.
        List<DecoratingSceneConfig.AnimationSequence> fitting = room.GetAvailableSequences() ?? [];
        bool isFinished = room.GetRoomProgressState().isPassed;
        int heeded = levelsSinceWords >= Silence ? fitting.Count : 1;
        for (int i = isFinished ? 1 : 0; i < Math.Min(heeded, fitting.Count); i++)
        {
            if (fitting[i].hasWords && !Preferences.Has(KeyOf(fitting[i], room)))
            {
                return fitting[i];
            }
        }

        List<DecoratingSceneConfig.AnimationSequence> wordless = fitting.FindAll(static scene => !scene.hasWords);
        return wordless.Count > 0 ? wordless[turn % wordless.Count] : null;
    }

    private static string KeyOf(DecoratingSceneConfig.AnimationSequence scene, DecoratingScene room) =>
        $"heard {room.roomName} {scene.name}";
}
