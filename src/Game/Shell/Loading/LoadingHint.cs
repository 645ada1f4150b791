using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The loading screen before a level. It shows a tip for that level; for the levels of a tournament a picture of that.
/// </summary>
public sealed class LoadingHint : LoadingOverlay
{
    /// <summary>Shown in place of a tip, by the number of levels that the tournament has.</summary>
    public SceneObject? FiveLevelTournament,
        TenLevelTournament;

    /// <summary>Shown with the picture of a tournament, in place of a tip's text.</summary>
    public SceneObject? LoadingText;

    public ImageView? TipImage;
    public TextView? TipText;

    /// <summary>From content/data/LoadingHints.json, read when they are first needed.</summary>
    private GameTips? tips;

    private GameTips Tips => tips ??= GameData.Load<GameTips>("LoadingHints") ?? new GameTips();

    /// <summary>The pages of "How to play" are among them.</summary>
    public List<GameTip> AllTips => Tips.All;

    protected override void OnEnable()
    {
        base.OnEnable();
        FiveLevelTournament.SetShown(IsFiveLevelTournament);
        TenLevelTournament.SetShown(IsTenLevelTournament);
        LoadingText.SetShown(IsTournament);
        if (TipImage != null)
            TipImage.Object.SetActive(!IsTournament);

        if (!IsTournament)
            ShowTip();
        else if (TipText != null)
            TipText.Object.SetActive(false);
    }

    public void ShowTip()
    {
        if (Tips.ChooseFor(UserProfile.CurrentLevel) is not { } tip)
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
}
