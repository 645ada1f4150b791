using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows with the list of a ranked tournament. What is known shows at once, and each list that comes fills it anew. The
/// window closes when the tournament ends; opened later, it shows the final places.
/// </summary>
public abstract class StandingsWindow : Component, IWindow
{
    private const float LongestAnswer = 15, InputPause = 1;

    /// <summary>When it closes, what else the map has to tell may follow.</summary>
    public bool AllowsOtherWindows;

    public StandingsList? PlayerList;

    /// <summary>While there is no list, and when none can come.</summary>
    public SceneObject? LoadingBar, ConnectionError;

    protected abstract ISlotTournament Tournament { get; }

    /// <summary>For reports.</summary>
    protected abstract string ScreenName { get; }

    /// <summary>Shows the first list that comes, and no other.</summary>
    protected virtual bool FillsOnce => false;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ScreenName);
        Tournament.ListFetched += Fill;
        Tournament.EndClock.Ticked += OnTick;
        InputController.Instance.DisableInputFor(InputPause);
        if (ConnectionError != null) ConnectionError.SetActive(!Internet.IsReachable);
        if (!Internet.IsReachable) return;
        // The player alone is no list: the others are still on their way.
        if (!FillsOnce && Tournament.Players.Count > 1) Fill();
        else if (LoadingBar != null) LoadingBar.SetActive(true);
        CallLater(nameof(GiveUpLoading), LongestAnswer);
        Tournament.FetchPlayers();
    }

    protected override void OnDisable()
    {
        Tournament.ListFetched -= Fill;
        Tournament.EndClock.Ticked -= OnTick;
    }

    /// <summary>No list has come.</summary>
    public void GiveUpLoading()
    {
        if (LoadingBar is not { ActiveSelf: true }) return;
        LoadingBar.SetActive(false);
        if (ConnectionError != null) ConnectionError.SetActive(true);
    }

    private void Fill()
    {
        var players = Tournament.Players;
        if (players.Count == 0 || PlayerList == null) return;
        CancelCalls(nameof(GiveUpLoading));
        if (LoadingBar != null) LoadingBar.SetActive(false);
        if (ConnectionError != null) ConnectionError.SetActive(false);
        OnFill(players);
        PlayerList.Fill(players, Finish);
        if (FillsOnce) Tournament.ListFetched -= Fill;
        OnFilled();
    }

    protected virtual void OnFill(IReadOnlyList<TournamentPlayer> players)
    {
    }

    protected virtual void OnFilled()
    {
    }

    /// <summary>Adds to a row what only this kind of tournament has.</summary>
    protected virtual void Finish(SceneObject row, int rank)
    {
    }

    private void OnTick(string left)
    {
        if (Tournament.EndClock.RemainingTime <= 0) OnClose();
    }

    public void OnCloseButtonClick(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public virtual void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => OnClosed();

    protected virtual void OnClosed()
    {
    }
}
