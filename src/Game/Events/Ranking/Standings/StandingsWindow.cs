using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows with the list of a ranked tournament. With a connection it shows at once what is known, asks for
/// the newest list, and is filled again with each one that comes. It closes when the tournament ends; opened later, it
/// shows the last places.
/// </summary>
public abstract class StandingsWindow : Component, IWindow
{
    /// <summary>Seconds after which the window says that there is no connection.</summary>
    private const float MaxLoadingTime = 15;

    private const float InputPause = 1;

    public StandingsList? PlayerList;

    /// <summary>Shown while the first list is on its way.</summary>
    public SceneObject? LoadingBar;

    /// <summary>Shown when no list can come.</summary>
    public SceneObject? ConnectionError;

    protected abstract ISlotTournament Tournament { get; }

    /// <summary>What reports call the window.</summary>
    protected abstract string ReportedName { get; }

    /// <summary>
    /// Shows the first list that comes, and no other: the window lets a row climb, and a new list would disturb that.
    /// </summary>
    protected virtual bool FillsOnce => false;

    /// <summary>A list has been shown since the window was opened.</summary>
    private bool isFilled;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ReportedName);
        isFilled = false;
        Tournament.ListFetched += ShowPlayers;
        Tournament.EndClock.Ticked += OnTick;
        InputController.Instance.DisableInputFor(InputPause);
        if (Internet.IsReachable)
            LoadPlayers();
        else
            ShowSign(ConnectionError);
    }

    protected override void OnDisable()
    {
        Tournament.ListFetched -= ShowPlayers;
        Tournament.EndClock.Ticked -= OnTick;
    }

    /// <param name="shown">One of the two signs; null for neither.</param>
    private void ShowSign(SceneObject? shown)
    {
        foreach (var sign in (SceneObject?[])[LoadingBar, ConnectionError])
            sign.SetShown(sign == shown);
    }

    // ---- The list ----

    private void LoadPlayers()
    {
        // If the list has only the player, the others may still be on their way.
        var hasOthers = Tournament.Players.Count > 1;
        if (hasOthers && !FillsOnce)
            ShowPlayers();
        else
            ShowSign(LoadingBar);
        CallLater(nameof(GiveUpLoading), MaxLoadingTime);
        Tournament.FetchPlayers();
    }

    public void GiveUpLoading()
    {
        if (LoadingBar != null && LoadingBar.ActiveSelf)
            ShowSign(ConnectionError);
    }

    /// <summary>Shows the list that the tournament has now.</summary>
    private void ShowPlayers()
    {
        var players = Tournament.Players;
        var isWanted = !isFilled || !FillsOnce;
        if (!isWanted || players.Count == 0 || PlayerList == null)
            return;

        CancelCalls(nameof(GiveUpLoading));
        ShowSign(shown: null);
        BeforeFilling(players);
        PlayerList.Fill(players, FinishRow);
        isFilled = true;
        AfterFilling();
    }

    // ---- What only some tournaments add, in this order ----

    /// <summary>The list has come, and its rows are still to be filled.</summary>
    protected virtual void BeforeFilling(IReadOnlyList<TournamentPlayer> players) { }

    /// <summary>A row has been filled with what all tournaments show.</summary>
    protected virtual void FinishRow(SceneObject row, int rank) { }

    /// <summary>All rows are filled.</summary>
    protected virtual void AfterFilling() { }

    // ---- Closing ----

    private void OnTick(string left)
    {
        if (Tournament.EndClock.RemainingTime <= 0)
            OnClose();
    }

    public void OnCloseButtonClick(Button button) => this.CloseWithTap(button);

    public virtual void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => OnClosed();

    protected virtual void OnClosed() { }
}
