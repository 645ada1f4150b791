using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks the player to get a newer version of the game, and may promise coins for it.</summary>
public sealed class GameUpdateScreen : OrientationAdapter, ICloseHandler
{
    private const float PressPause = 0.5f;

    /// <summary>
    /// Seconds from a tap until the window closes, and from then until the store's page opens. If the player gets coins
    /// for it, both happen sooner, and together.
    /// </summary>
    private const float CloseDelay = 0.4f,
        StoreDelay = 0.1f,
        DelayForCoins = 0.3f;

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
    public static bool IsPending { get; private set; }

    public static void Request() => IsPending = true;

    /// <summary>The game cannot go on without the newer version: the window stays open.</summary>
    public bool IsForced;

    public SceneObject? MainContent,
        CloseButton;

    /// <summary>Both lead to the store. The second one names the coins that the player gets.</summary>
    public SceneObject? UpdateButton,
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
        IsPending = false;
        if (IsForced)
            CloseButton!.SetActive(false);
        else
            GameUpdateOffer.MarkSeen();
        base.OnEnable();
        ShowOffer(Coins);
    }

    /// <param name="coins">0 if none are promised.</param>
    private void ShowOffer(int coins)
    {
        var areCoinsPromised = coins > 0;
        if (UpdateButton != null)
            UpdateButton.SetActive(!areCoinsPromised);
        if (ClaimButton != null)
            ClaimButton.SetActive(areCoinsPromised);
        if (CoinsValueText != null)
            CoinsValueText.Text = "+" + coins.ToString(CultureInfo.InvariantCulture);
        if (UpdateNowText == null)
            return;
        // The promise is a sentence that follows the other text.
        var promise = areCoinsPromised ? LocaleExtensions.GetText("txtUpdateRewards") : "";
        UpdateNowText.Text = LocaleExtensions.GetText("txt_update_new") + promise;
    }

    public override void OnOrientationChanged(Orientation orientation)
    {
        var layout = orientation == Orientation.Landscape ? Wide : Upright;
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

    // ---- Buttons ----

    public void OnUpdatePressed(Button button)
    {
        if (ButtonTaps.TryTap(button))
            StartRoutine(GoToStore());
    }

    private IEnumerator<Wait> GoToStore()
    {
        var areCoinsPromised = Coins > 0;
        yield return Wait.Seconds(areCoinsPromised ? DelayForCoins : CloseDelay);
        if (!IsForced)
            OnClose();
        // The coins are given once the newer game runs.
        if (areCoinsPromised)
            UpdateReward.Promise();
        else
            yield return Wait.Seconds(StoreDelay);
        WebPage.Open(BuildInfo.StorePage);
    }

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), PressPause);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    bool ICloseHandler.OnCloseRequested() => !IsForced;
}
