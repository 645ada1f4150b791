using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The loading screen before a level, with a tip for it.</summary>
public sealed class LoadingHint : LoadingOverlay
{
    private const int CommonTips = 5;

    /// <summary>What a tournament shows instead.</summary>
    public SceneObject? btn_5_tournament, btn_10_tournament, text_loading;

    public ImageView? ImgToSet;
    public TextView? TxtToSet;

    /// <summary>The levels of each tip, divided by commas.</summary>
    public Dictionary<int, string> LoadingHintData = [];

    private List<LoadingHintDetails>? tips;

    /// <summary>All tips, from content/data/LoadingHints.json. The pages of "How to play" are among them.</summary>
    public List<LoadingHintDetails> LoadingHintsDetailsList
    {
        get => tips ??= GameData.Load<LoadingHintData>("LoadingHints") is { } data ? data.LoadingHintsDetailsList : [];
        set => tips = value;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var tip in LoadingHintsDetailsList) LoadingHintData.TryAdd(tip.LoadingID, tip.LevelNo.Trim());
        Show(btn_5_tournament, IsTournament && IsFive);
        Show(btn_10_tournament, IsTournament && !IsFive);
        Show(text_loading, IsTournament);
        if (ImgToSet != null) ImgToSet.Object.SetActive(!IsTournament);
        if (IsTournament && TxtToSet != null) TxtToSet.Object.SetActive(false);
        if (!IsTournament) EnableHint();
    }

    /// <summary>Each tip names its levels; before all others any of the first ones is shown.</summary>
    public void EnableHint()
    {
        var id = ChooseTip();
        if (LoadingHintsDetailsList.Find(one => one.LoadingID == id) is not { } tip) return;
        if (ImgToSet != null) ImgToSet.Sprite = tip.ImgToSet;
        if (TxtToSet == null) return;
        TxtToSet.Object.SetActive(tip.DescToSet.Length > 0);
        if (tip.DescToSet.Length > 0) TxtToSet.Text = LocaleManager.instance.GetTextFromID(tip.DescToSet);
    }

    private int ChooseTip()
    {
        var level = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);
        foreach (var (id, levels) in LoadingHintData)
            if (levels.Split(',').Contains(level)) return id;
        return Chance.Range(1, CommonTips + 1);
    }

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }
}
