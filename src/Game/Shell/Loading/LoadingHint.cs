using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The loading screen before a level, with a tip for it.</summary>
public sealed class LoadingHint : LoadingOverlay
{
    private const int CommonTips = 5;

    /// <summary>What a tournament shows instead.</summary>
    public SceneObject? FiveLevelTournament, TenLevelTournament, LoadingText;

    public ImageView? TipImage;
    public TextView? TipText;

    /// <summary>The levels of each tip, divided by commas.</summary>
    public Dictionary<int, string> LevelsOfTips = [];

    private List<GameTip>? tips;

    /// <summary>All tips, from content/data/LoadingHints.json. The pages of "How to play" are among them.</summary>
    public List<GameTip> AllTips
    {
        get => tips ??= GameData.Load<GameTips>("LoadingHints") is { } data ? data.LoadingHintsDetailsList : [];
        set => tips = value;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var tip in AllTips) LevelsOfTips.TryAdd(tip.LoadingID, tip.LevelNo.Trim());
        Show(FiveLevelTournament, IsTournament && IsFive);
        Show(TenLevelTournament, IsTournament && !IsFive);
        Show(LoadingText, IsTournament);
        if (TipImage != null) TipImage.Object.SetActive(!IsTournament);
        if (IsTournament && TipText != null) TipText.Object.SetActive(false);
        if (!IsTournament) ShowTip();
    }

    /// <summary>Each tip names its levels; before all others any of the first ones is shown.</summary>
    public void ShowTip()
    {
        var id = ChooseTip();
        if (AllTips.Find(one => one.LoadingID == id) is not { } tip) return;
        if (TipImage != null) TipImage.Sprite = tip.ImgToSet;
        if (TipText == null) return;
        TipText.Object.SetActive(tip.DescToSet.Length > 0);
        if (tip.DescToSet.Length > 0) TipText.Text = LocaleManager.Instance.GetText(tip.DescToSet);
    }

    private int ChooseTip()
    {
        var level = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);
        foreach (var (id, levels) in LevelsOfTips)
            if (levels.Split(',').Contains(level)) return id;
        return Chance.Range(1, CommonTips + 1);
    }

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }
}
