// The smallest declarations of what the stage list names and whose owners come later. Delete yours when you push it.
using System.Diagnostics.CodeAnalysis;
using Corvella.Engine;

namespace Corvella.Persistence
{
    public static class ProtoIO
    {
        private static readonly HostSlot<Dictionary<string, object>> Files = new(() => []);

        public static bool LoadFromFileLocal<T>(string fileName, [NotNullWhen(true)] out T? model)
            where T : class => (model = Files.Value!.GetValueOrDefault(fileName) as T) != null;

        public static bool SaveToFileCS<T>(string fileName, T model)
            where T : class
        {
            Files.Value![fileName] = model;
            return true;
        }

        public static bool LoadFromBase64String<T>(string? text, [NotNullWhen(true)] out T? model)
            where T : class
        {
            model = null;
            return false;
        }

        public static T Clone<T>(T model)
            where T : class => model;
    }

    public static class ProtoModelExtensions
    {
        public static ProtoModels.CloudSyncData.CloudSyncFile? GetFile(
            this ProtoModels.CloudSyncData data,
            string key
        ) => data.files.Find(file => file.key == key);
    }

    public sealed class FileIOChanges
    {
        public static FileIOChanges instance { get; } = new();

        public void OnChange(Action callback) { }
    }
}

namespace Corvella.Framework
{
    public static class Analytics
    {
        public abstract class StageEvent
        {
            public VxMatch3.GameScreen.StageState? stageState;

            public void Send() { }
        }

        public sealed class StageStartedEvent : StageEvent;

        public sealed class StageCompletedEvent : StageEvent;

        public sealed class StageFailedEvent : StageEvent;
    }
}
