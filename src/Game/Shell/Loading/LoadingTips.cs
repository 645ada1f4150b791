using Pelloria.Engine;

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

/// <summary>Content of "LoadingTip_Scriptable": a tip for single levels.</summary>
public sealed class LoadingTip_Scriptable
{
    public List<LoadingTipParameters> LoadingTipsData = [];
}

/// <summary>Knows the tip of a level.</summary>
public sealed class ReadLoadingTipData : Component
{
    public static ReadLoadingTipData? Instance;

    public LoadingTip_Scriptable? allData;

    protected override void OnStart()
    {
        Instance = this;
        allData ??= GameData.Load<LoadingTip_Scriptable>("LoadingTip_Scriptable");
    }

    /// <summary>-1 if it has none.</summary>
    public int GetTipForLevelNo(int levelNo) => allData?.LoadingTipsData.Find(one => one.levelNo == levelNo) is { tip: > 0 } found ? found.tip : -1;

    /// <summary>For a look at what the file says.</summary>
    public void ReadRandomLevelTip()
    {
        var level = Chance.Range(1, Math.Max(allData?.LoadingTipsData.Count ?? 0, 2));
        Log.Error($" Level No  {level} Tip {GetTipForLevelNo(level)}");
    }
}

/// <summary>Covers the first moment of the main scene with a picture of its own.</summary>
public sealed class MainSceneLoadingBar : Component
{
    private const string PictureKey = "LoadingIcecream ", Pictures = "LoadingScreen-Content/Loading-Content-";
    private const float ShowTime = 0.6f;

    public SceneObject? content1, content2;

    protected override void OnStart()
    {
        var isSeason = UserProfile.ThemeAvailble ? UserProfile.CurrentTheme.Contains("Easter") : !UserProfile.CurrentTheme.Contains("Summer");
        if (isSeason && Object.Children is [var first, ..]) first.ShowPart(Pictures + Settings.GetInt(PictureKey, 1), true);
        CallLater(nameof(End), ShowTime);
    }

    public void End() => Destroy(Object);

    public void DisableObject()
    {
        if (Object.Children is [var first, ..]) first.SetActive(false);
    }
}
