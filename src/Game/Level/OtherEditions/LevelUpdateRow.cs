using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A row of the cloud that announces new files for levels, and says for which versions of the game they are. Only other
/// editions of the game read it: this one looks for new files itself, see <see cref="MendedLevels"/>.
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
