using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What happens each time the map is shown, most often after a level: <see cref="ReturnSteps"/> are done one after the
/// other. The player sees the last map at once, then what the level has won, then the pin on its way to the next level.
/// Windows with news come last, for they would hide all that.
/// </summary>
public sealed class ReturnToMap : Component
{
    /// <summary>Seconds from the end of a return until what is less urgent shows.</summary>
    private const float NextGiftDelay = 1,
        AdDelay = 2;

    /// <summary>Seconds in which taps are not heard at the end of a return.</summary>
    private const float InputPause = 0.5f;

    private static MapController Map => MapController.Instance!;

    /// <summary>
    /// Nothing opens by itself now: true from the moment in which the map can be seen until <see cref="End"/>.
    /// </summary>
    public bool IsRunning { get; private set; }

    protected override void OnDisable() => CancelCalls(nameof(ShowAdsAfterFewSeconds));

    /// <summary>Begins a return. One that is still on its way ends, for this one has all of it to do again.</summary>
    internal void Restart()
    {
        Stop();
        StartRoutine(nameof(Run));
    }

    internal void Stop() => StopRoutine(nameof(Run));

    /// <summary>
    /// Called by <see cref="Restart"/> only: two returns at a time would get into each other's way.
    /// </summary>
    public IEnumerator<Wait> Run()
    {
        var todo = new ReturnSteps(this);
        // In this order: the first step decides whether the road or a tournament is shown, the pin needs its ground,
        // and a tournament may only be settled once its events have resumed.
        IEnumerator<Wait>[] steps =
        [
            todo.ShowMapAtOnce(),
            todo.ShowWinnings(),
            todo.BringGround(),
            Map.PinGuide.Lead(),
            ReturnSteps.WaitForEvents(),
            todo.SettleTournament(),
        ];
        // Not routines of their own: Restart has to end the step that is under way together with this one.
        foreach (var step in steps)
            while (step.MoveNext())
                yield return step.Current;
        Finish();
    }

    private void Finish()
    {
        if (!AdRemoval.IsOwned && !Map.ShowsTournament)
            Object.ShowPart("SafeArea/btn-removeAds", true);
        Map.RoundsButton.Refresh();
        if (Object.Get<FriendsOnMap>() is { } friends)
            friends.ShowFriends();
        // A game that is left open over night hears of the new day here.
        if (!Map.ShowsTournament)
            DailyCard.Instance.AnnounceIfDue();
        End();
        Map.NextGift.CallLater(nameof(NextGiftSign.Refresh), NextGiftDelay);
        if (!Map.ShowsTournament)
            CallLater(nameof(ShowAdsAfterFewSeconds), AdDelay);
    }

    /// <summary>Other editions show ads here; in this one it does nothing.</summary>
    public void ShowAdsAfterFewSeconds() { }

    // ---- Windows that open by themselves ----

    /// <summary>
    /// From now on events open no window when they begin or end: <see cref="MapNews"/> tells all at the end, in its
    /// order.
    /// </summary>
    internal void ForbidWindows() => IsRunning = true;

    /// <summary>From now on windows may open by themselves again.</summary>
    internal void AllowWindows() => IsRunning = false;

    /// <summary>Puts all news that are due into the map's queue, and opens the first window of it.</summary>
    public void End()
    {
        // The queue shows the first entry that is added to it at once. If something has waited during the return,
        // nobody does that.
        var hasWaited = MapQueue.Entries.Count > 0;
        AllowWindows();
        MapNews.TellDue(Map.ShowsRoad);
        Map.State.ForgetLastLevel();
        InputController.Instance.DisableInputFor(InputPause);
        if (hasWaited && MapController.IsMapOnTop)
            Map.QueueRunner.ShowNext();
    }
}
