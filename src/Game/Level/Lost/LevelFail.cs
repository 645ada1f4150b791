using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The result of a lost level, of the road or of a season. Below it, an offer that is running for this player is shown
/// as a strip.
/// </summary>
public sealed class LevelFail : LostWindow, IWindow
{
    /// <summary>The template of the strip with the offer.</summary>
    private const string StripTemplate = "UIScreeens/OfferScreen-LevelComplete";

    /// <summary>In front of the rest of the window.</summary>
    private const float OfferDepth = -500;

    /// <summary>The part of this window with the scores of friends.</summary>
    private const string Friends = "friends";

    /// <summary>The strip with the offer. None if no offer is running, and once it has ended.</summary>
    public SceneObject? OfferWindow { get; private set; }

    protected override void OnEnable()
    {
        ClipFrequency.CountLevelEnd();
        Analytics.Instance.LogScreen("level_failed");
        ShowResult();
        ShowLeagueOnMap();
        LostAttempt.Count();
        ShowOffer();
    }

    /// <summary>
    /// The map then opens the list of the player's league if that is due already. One that waits for the next win does
    /// not come after a loss.
    /// </summary>
    private void ShowLeagueOnMap()
    {
        var news = LeagueManager.Instance.ListNews;
        ResultForMap = ResultForMap with { ShowsLeagueList = news.IsDueAfterLevel && news.IsDueNow };
    }

    /// <summary>Before the map appears, an advertising clip may be shown.</summary>
    void IWindow.OnClosed()
    {
        if (Object.GetSoundSource() is { } music)
            music.Stop();
        ClipAfterLevel.ShowAfterLoss(Object);
    }

    protected override void OnDisable()
    {
        if (OfferWindow != null)
            Destroy(OfferWindow);
        ClearResult();
        IntroductionAfterLoss.Continue();
    }

    // ---- The offer ----

    private void ShowOffer()
    {
        if (!OfferController.Instance.IsOfferOnSale || !Templates.Exists(StripTemplate))
            return;
        OfferWindow = Templates.Load(StripTemplate)!.Spawn(Object);
        OfferWindow.AnchoredPosition3 = new Vector3(0, 0, OfferDepth);
        if (OfferWindow.Get<OfferStrip>() is { } offer)
            offer.OpenedFrom = ScreenNames.LevelFail;
        StartRoutine(HideFriendsDuringOffer());
    }

    /// <summary>
    /// The strip takes the place of the friends, until its time is over, the player has bought it, or this window
    /// closes.
    /// </summary>
    private IEnumerator<Wait> HideFriendsDuringOffer()
    {
        Object.ShowPart(Friends, false);
        try
        {
            while (OfferWindow != null)
                yield return Wait.Frame;
        }
        finally
        {
            Object.ShowPart(Friends, true);
        }
    }
}
