namespace Pelloria.Game;

/// <summary>Content of "LoadingHints".</summary>
public sealed class LoadingHintData
{
    public List<LoadingHintDetails> LoadingHintsDetailsList = [];
}

/// <summary>A tip: a picture and a sentence.</summary>
public sealed class LoadingHintDetails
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
public sealed class LoadingTipDetails
{
    public string Levels = "";
    public int TipId;
}

/// <summary>The tip before a level that came after release.</summary>
public sealed record TipData(int HintId, int LevelNo);

public sealed class LoadingTipParameters
{
    public int levelNo, tip;
}

/// <summary>Content of "LoadingTip_Scriptable": a tip for single levels. No screen uses it: the tips of "LoadingHints" name their levels themselves.</summary>
public sealed class LoadingTip_Scriptable
{
    public List<LoadingTipParameters> LoadingTipsData = [];
}
