namespace Pelloria.Game;

/// <summary>A level file in the cloud: the number of the version folder it lies in, and its name.</summary>
public sealed record LevelFileVersion(int FolderNumber, string Name);

/// <summary>
/// An announced update of level files, and the versions of the game it is for. The names are those of the cloud's
/// columns. This edition of the game never reads one.
/// </summary>
public sealed class LevelUpdateRow
{
    public int levelupdateversion;
    public int id;
    public string[] xmlnames = [];
    public int forceupdate;
    public string googlegameversion = "";
    public string iosgameversion = "";
    public string amazongameversion = "";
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
