using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks the player to get a newer version of the game, and may promise coins for it.</summary>
public sealed class GameUpdateScreen : OrientationAdapter, IBackKeyHandler
{
    private const float PressPause = 0.5f,
        TextDelay = 0.1f;

    /// <summary>Where the parts of the window stand.</summary>
    /// <param name="ArrowAngle">The arrow leads from the text to the girl.</param>
    private sealed record Layout(Vector2 Content, Vector2 Girl, Vector2 Arrow, float ArrowAngle);

    /// <summary>The girl stands below the text in an upright window, and at its right side in a wide one.</summary>
    private static readonly Layout Upright =
            new(Content: new(0, 30), Girl: new(200, -480), Arrow: new(80, -53), ArrowAngle: 0),
        Wide = new(Content: new(-200, -200), Girl: new(315, -200), Arrow: new(315, 95), ArrowAngle: 90);

    /// <summary>
    /// There is a newer version, and the player has not been told yet. The map opens this window then.
    /// </summary>
    public static bool IsDue { get; private set; }

    public static void AskFor() => IsDue = true;

    /// <summary>The game cannot go on without the newer version: the window cannot be closed.</summary>
    public bool IsForced;

    public SceneObject? CloseButton,
        MainContent,
        UpdateButton,
        ClaimButton;

    /// <summary>The girl who says what stands in the window, and the arrow that leads to her.</summary>
    public SceneObject? GirlContent,
        Arrow;

    public TextView? UpdateNowText,
        CoinsValueText;

    private static int Coins => FirebaseController.Instance.Config.CoinsForUpdate;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("game_update");
        IsDue = false;
        if (!IsForced && CloudGateway.Instance != null)
            GameUpdateOffer.NoteSeen();
        if (IsForced && CloseButton != null)
            CloseButton.SetActive(false);
        base.OnEnable();
        CallLater(nameof(SetContentText), TextDelay);
    }

    public override void OnOrientationChanged(int orientation)
    {
        var layout = orientation == OrientationDetector.LandscapeLeft ? Wide : Upright;
        Put(MainContent, layout.Content);
        Put(GirlContent, layout.Girl);
        Put(Arrow, layout.Arrow);
        if (Arrow != null)
            Arrow.LocalAngle = layout.ArrowAngle;
    }

    private static void Put(SceneObject? part, Vector2 place)
    {
        if (part != null)
            part.AnchoredPosition = place;
    }

    public void SetContentText()
    {
        var text = LocaleExtensions.GetText("txt_update_new");
        var isPaid = Coins >= 1;
        if (UpdateButton != null)
            UpdateButton.SetActive(!isPaid);
        if (ClaimButton != null)
            ClaimButton.SetActive(isPaid);
        if (isPaid && CoinsValueText != null)
            CoinsValueText.Text = "+" + Coins.ToString(CultureInfo.InvariantCulture);
        if (UpdateNowText != null)
            UpdateNowText.Text = isPaid ? text + LocaleExtensions.GetText("txtUpdateRewards") : text;
    }

    // ---- Buttons ----

    public void OnUpdatePressed(Button button) =>
        GoToStore(button, nameof(OnUpdate), closeDelay: 0.4f, storeDelay: 0.5f);

    public void OnClaimPressed(Button button) =>
        GoToStore(button, nameof(OnClaim), closeDelay: 0.29f, storeDelay: 0.3f);

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), PressPause);

    /// <summary>Closes the window, which a forced one does not do, and then opens the store.</summary>
    private void GoToStore(Button button, string step, float closeDelay, float storeDelay)
    {
        if (!WindowTaps.TryTap(button))
            return;
        if (!IsForced)
            CallLater(nameof(OnClose), closeDelay);
        CallLater(step, storeDelay);
    }

    public void OnUpdate() => OpenStore();

    /// <summary>The coins are given once the newer game runs.</summary>
    public void OnClaim()
    {
        UpdateReward.Promise();
        OpenStore();
    }

    private static void OpenStore() => WebPage.Open(BuildInfo.StorePage);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    bool IBackKeyHandler.OnCloseRequested() => !IsForced;
}
