using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// An announced update of level files, and the versions of the game it is for. This edition of the game never reads
/// one.
/// </summary>
public sealed class LevelUpdateRow
{
    [Column("levelupdateversion")]
    public int Version;

    [Column("id")]
    public int Id;

    [Column("xmlnames")]
    public string[] FileNames = [];

    [Column("forceupdate")]
    public int IsForced;

    [Column("googlegameversion")]
    public string GoogleVersion = "";

    [Column("iosgameversion")]
    public string IosVersion = "";

    [Column("amazongameversion")]
    public string AmazonVersion = "";
}
