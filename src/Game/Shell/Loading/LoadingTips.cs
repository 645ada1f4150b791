namespace Pelloria.Game;

/// <summary>Content of "LoadingHints".</summary>
public sealed class GameTips
{
    public List<GameTip> LoadingHintsDetailsList = [];
}

/// <summary>A tip: a picture and a sentence.</summary>
public sealed class GameTip
{
    public int LoadingID;
    public string ImgToSet = "";

    /// <summary>The levels before which it is shown, divided by commas.</summary>
    public string LevelNo = "";

    /// <summary>Id of the sentence; may be empty.</summary>
    public string DescToSet = "";

    /// <summary>Place among the pages of "How to play"; -1: none of them.</summary>
    public int HowtoPlayOrderId = -1;
}

/// <summary>A tip for the levels of a tournament.</summary>
public sealed class TournamentTip
{
    public string Levels = "";
    public int TipId;
}

/// <summary>The tip before a level that came after release.</summary>
public sealed record AddedLevelTip(int TipId, int LevelNo);

public sealed class LevelTip
{
    public int levelNo, tip;
}

/// <summary>Content of "LoadingTip_Scriptable": a tip for single levels. No screen uses it: the tips of "LoadingHints" name their levels themselves.</summary>
public sealed class LevelTips
{
    public List<LevelTip> LoadingTipsData = [];
}
