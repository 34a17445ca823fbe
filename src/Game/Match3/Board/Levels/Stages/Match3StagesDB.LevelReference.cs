namespace VxMatch3;

public sealed partial class Match3StagesDB
{
    /// <summary>Names a level, and the list that holds it if it isn't the common one.</summary>
    public sealed class LevelReference
    {
        public string levelDBName = "";
        public string levelName = "";

        public LevelDB? levelDB =>
            string.IsNullOrEmpty(levelDBName) ? LevelDB.instance : LevelDB.NamedInstance(levelDBName);

        public LevelDefinition? level => levelDB?.Get(levelName);

        public bool IsNamed(string levelDBName, string levelName) =>
            this.levelDBName == levelDBName && this.levelName == levelName;
    }
}
