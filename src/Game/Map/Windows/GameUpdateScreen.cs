using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks the player to get the newer game, for coins if there are any. A forced one cannot be closed.</summary>
public sealed class GameUpdateScreen : OrientationAdapter, INavigationController
{
    /// <summary>Settings key: the version from which the player went for a newer one.</summary>
    internal const string OldVersionKey = "Game_Version_Name";

    private const float PressPause = 0.5f, TextDelay = 0.1f;

    public bool isForceUpdate;

    /// <summary>A girl says what stands in the window: an arrow leads to her.</summary>
    public SceneObject? btnClose, MainContent, GirlContent, Arrow, btnUpdate, btnClaim;

    public TextView? txtUpdateNow, txtCoinsValue;

    private static int Coins => FirebaseController.Instance.remoteConfig.gameupdate_coin;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("game_update");
        if (UserProfile.instance != null) UserProfile.instance.doShowUpdateScreen = false;
        if (!isForceUpdate && DataBaseManager.instance != null) DataBaseManager.instance.NoteOfferedUpdate();
        if (isForceUpdate && btnClose != null) btnClose.SetActive(false);
        base.OnEnable();
        CallLater(nameof(setContentText), TextDelay);
    }

    public override void OnOrientationChanged(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Put(MainContent, isWide ? new Vector2(-200, -200) : new Vector2(0, 30));
        Put(GirlContent, isWide ? new Vector2(315, -200) : new Vector2(200, -480));
        Put(Arrow, isWide ? new Vector2(315, 95) : new Vector2(80, -53));
        if (Arrow != null) Arrow.LocalAngle = isWide ? 90 : 0;
    }

    private static void Put(SceneObject? part, Vector2 place)
    {
        if (part != null) part.AnchoredPosition = place;
    }

    public void setContentText()
    {
        var (text, isPaid) = (LocalizationExtention.GetTextFromID("txt_update_new"), Coins >= 1);
        if (btnUpdate != null) btnUpdate.SetActive(!isPaid);
        if (btnClaim != null) btnClaim.SetActive(isPaid);
        if (isPaid && txtCoinsValue != null) txtCoinsValue.Text = "+" + Coins.ToString(CultureInfo.InvariantCulture);
        if (txtUpdateNow != null) txtUpdateNow.Text = isPaid ? text + LocalizationExtention.GetTextFromID("txtUpdateRewards") : text;
    }

    // ---- Buttons ----

    public void OnUpdatePressed(Button button) => Leave(button, nameof(OnUpdate), 0.4f, 0.5f);

    public void OnClaimPressed(Button button) => Leave(button, nameof(OnClaim), 0.29f, 0.3f);

    public void OnClosePressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), PressPause);

    private void Leave(Button button, string step, float closeDelay, float storeDelay)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.green_button_type_2)) return;
        if (!isForceUpdate) CallLater(nameof(OnClose), closeDelay);
        CallLater(step, storeDelay);
    }

    public void OnUpdate() => OpenStore();

    /// <summary>The coins are given once the newer game runs.</summary>
    public void OnClaim()
    {
        Settings.SetText(OldVersionKey, UserProfile.instance.AppVersion);
        OpenStore();
    }

    private static void OpenStore() => WebPage.Open(UserProfile.instance.RateUsURL);

    public void OnClose() => StackManager.instance.Close(Object);

    bool INavigationController.OnBackButton() => !isForceUpdate;
}
