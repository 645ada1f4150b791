using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A level file in the cloud: the number of the version folder it lies in, and its name.</summary>
public sealed record LevelFileVersion(int FolderNumber, string Name);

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

/// <summary>Counts the players to whom a condition for loading levels applies, and the others.</summary>
public sealed class LevelConditionRow
{
    public string ConditionTitle = "";
    public int AffectedUsers;
    public int NonAffectedUsers;
}

/// <summary>The advertisement that brought a player, as the cloud counts it.</summary>
public sealed class CampaignRow
{
    public string Ref { get; init; } = "";

    public string TargetUrl { get; init; } = "";

    public string Url { get; init; } = "";
}
