namespace Pelloria.Game;

// Tips for single levels, as data files write them: the fields have the names that stand there.

/// <summary>Content of "LoadingHints.json".</summary>
public sealed class GameTips
{
    public List<GameTip> LoadingHintsDetailsList = [];
}

/// <summary>
/// A picture and a sentence that explain something of the game, shown before a level and in "How to play".
/// </summary>
public sealed class GameTip
{
    /// <summary>Its number, from 1.</summary>
    public int LoadingID;

    /// <summary>Name of the picture.</summary>
    public string ImgToSet = "";

    /// <summary>The levels before which it is shown, divided by commas.</summary>
    public string LevelNo = "";

    /// <summary>Id of the sentence; may be empty.</summary>
    public string DescToSet = "";

    /// <summary>Place among the pages of "How to play"; -1: none of them.</summary>
    public int HowtoPlayOrderId = -1;
}

/// <summary>The tip for some levels of a tournament.</summary>
public sealed class TournamentTip
{
    public string Levels = "";
    public int TipId;
}

/// <summary>The tip for one level that came after release.</summary>
public sealed record AddedLevelTip(int TipId, int LevelNo);

/// <summary>The tip for one level, by its number; 0: it has none.</summary>
public sealed class LevelTip
{
    public int levelNo,
        tip;
}

/// <summary>
/// Content of "LoadingTip_Scriptable.json", which only <see cref="LevelTipReader"/> reads. Loading screens do without:
/// the tips of "LoadingHints" name their levels themselves.
/// </summary>
public sealed class LevelTips
{
    public List<LevelTip> LoadingTipsData = [];
}
