using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The loading screen before a level. It shows a tip for that level; for the levels of a tournament a picture of that.
/// </summary>
public sealed class LoadingHint : LoadingOverlay
{
    /// <summary>The tips from 1 to this number suit every level.</summary>
    private const int CommonTips = 5;

    /// <summary>Shown in place of a tip, by the number of levels that the tournament has.</summary>
    public SceneObject? FiveLevelTournament,
        TenLevelTournament;

    public SceneObject? LoadingText;

    public ImageView? TipImage;
    public TextView? TipText;

    private List<GameTip>? tips;

    /// <summary>All tips, from content/data/LoadingHints.json. The pages of "How to play" are among them.</summary>
    public List<GameTip> AllTips => tips ??= GameData.Load<GameTips>("LoadingHints") is { } data ? data.All : [];

    protected override void OnEnable()
    {
        base.OnEnable();
        Show(FiveLevelTournament, IsTournament && HasFiveLevels);
        Show(TenLevelTournament, IsTournament && !HasFiveLevels);
        Show(LoadingText, IsTournament);
        if (TipImage != null)
            TipImage.Object.SetActive(!IsTournament);

        if (!IsTournament)
            ShowTip();
        else if (TipText != null)
            TipText.Object.SetActive(false);
    }

    public void ShowTip()
    {
        if (ChooseTip() is not { } tip)
            return;
        if (TipImage != null)
            TipImage.Sprite = tip.Picture;
        if (TipText == null)
            return;
        var hasText = tip.TextId.Length > 0;
        TipText.Object.SetActive(hasText);
        if (hasText)
            TipText.Text = LocaleManager.Instance.GetText(tip.TextId);
    }

    /// <summary>The tip that names the current level; if none does, one of the common ones.</summary>
    private GameTip? ChooseTip()
    {
        var level = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);
        var own = AllTips.Find(tip => tip.Levels.Trim().Split(',').Contains(level));
        if (own is not null)
            return own;
        var number = Chance.Range(1, CommonTips + 1);
        return AllTips.Find(tip => tip.Number == number);
    }

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null)
            part.SetActive(shown);
    }
}
