using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows that tell the player of a tournament which has ended without a prize for them. As the window
/// opens, this device forgets the tournament.
/// </summary>
public abstract class TournamentEnd : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    /// <summary>Id of the text that tells the player their rank.</summary>
    private const string RankMessage = "txt_rewardForWinnerStar1";

    public TextView? ContentText;

    /// <summary>The part that shows the player's last rank; null in windows without one.</summary>
    public SceneObject? Place;

    protected abstract ISlotTournament Tournament { get; }

    /// <summary>What reports call the window.</summary>
    protected abstract string ReportedName { get; }

    /// <summary>Id of the text that says how many have won a prize.</summary>
    protected abstract string WinnersMessage { get; }

    /// <summary>
    /// False if the tournament has been forgotten while this window waited in the map's queue, and when the developer
    /// panel opens it.
    /// </summary>
    private bool HasRank => Tournament.IsOver;

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen(ReportedName);
        ShowText();
        ShowPlace();
        // Last, as it forgets the player's rank.
        Settle();
    }

    private void ShowText()
    {
        // The cloud may have no prize for a rank among the first. "The first 10 have won gifts" would be wrong then.
        var isAmongFirst = HasRank && Tournament.PlayerRank <= Standings.LastPrizeRank;
        if (isAmongFirst)
            Write(RankMessage, Tournament.PlayerRank);
        else
            Write(WinnersMessage, Standings.LastPrizeRank);
    }

    private void Write(string textId, int number)
    {
        if (ContentText != null)
            ContentText.SetFormattedTextById(textId, number);
    }

    private void ShowPlace()
    {
        if (Place == null)
            return;
        Place.SetActive(HasRank);
        Place.Require("txt-place").Require<TextView>().Text = string.Create(
            CultureInfo.InvariantCulture,
            $"#{Tournament.PlayerRank}"
        );
    }

    protected virtual void Settle() => Tournament.EndWithoutPrize();

    /// <summary>This button can be pressed even while the input is shut.</summary>
    public void OnClosePressed(Button button)
    {
        if (IsCallPending(nameof(OnClose)))
            return;
        InputController.Instance.DisableInputFor(CloseDelay);
        GameUIController.Instance.OnButtonTap(button);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => OnClosed();

    protected virtual void OnClosed() { }
}
