using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns the pages with icons on one tab of a <see cref="GameCatalogue"/>: by a swipe or an arrow, and by themselves
/// when the player does nothing. <see cref="CatalogueIcons"/> makes them, from parts of the template GamePages.
/// </summary>
public sealed class CataloguePages : Component
{
    /// <summary>Seconds in which a page turns. In an upright window one that turns by itself takes longer.</summary>
    private const float TurnTime = 0.3f,
        SlowTurnTime = 0.4f;

    private const float TapDelay = 0.3f;

    /// <summary>Counts if <see cref="RemoteConfig.SecondsPerGamePage"/> cannot be used.</summary>
    private const float DefaultSecondsPerPage = 6;

    /// <summary>In pixels of the window.</summary>
    private const float MinSwipe = 75;

    private int pageCount;

    /// <summary>0 is the first.</summary>
    private int openPage;

    private TweenHandle? turning;

    /// <summary>A single page has no dot.</summary>
    public bool HidesSingleDot { get; set; }

    private GameCatalogue Catalogue => Object.GetInParents<GameCatalogue>()!;

    /// <summary>Holds the pages, and moves to the left as they turn.</summary>
    private SceneObject Strip => Object.Require("view/content");

    private CatalogueIcons Icons => field ??= new CatalogueIcons(Strip);

    /// <summary>Made in <see cref="OnCreate"/>, once the pages are counted.</summary>
    private PageMarks marks = null!;

    /// <summary>The remote configuration has the time as a text, such as "6.5".</summary>
    private static float SecondsPerPage
    {
        get
        {
            var seconds = FirebaseController.Instance.Config.SecondsPerGamePage.ToFloatOrDefault(0);
            return seconds is > 0 and < 3600 ? seconds : DefaultSecondsPerPage;
        }
    }

    protected override void OnCreate()
    {
        pageCount = Icons.MakePages(Catalogue.Games.GamesOn(Object.Parent!.Name));
        marks = new PageMarks(Object, pageCount);
        marks.Make(HidesSingleDot);
        Object.Require("view").Require<SwipeArea>().Swiped += OnSwipe;
    }

    protected override void OnEnable()
    {
        // The window may have been turned while the strip was moving.
        turning?.Kill();
        Strip.AnchoredPosition = new Vector2(-openPage * Icons.PageWidth, 0);
        EndTurn();
    }

    protected override void OnDisable() => CancelCalls();

    /// <summary>The icon of a game; null if no page has it.</summary>
    internal SceneObject? FindIcon(string gameId) => Icons.Find(gameId);

    // ---- Turning ----

    /// <param name="distance">How far the finger has gone to the right, in pixels of the window.</param>
    private void OnSwipe(float distance)
    {
        if (distance > MinSwipe)
            ShowPreviousPage();
        else if (distance < -MinSwipe)
            ShowNextPage();
    }

    public void OnNextClick() => this.Tap(button: null, nameof(ShowNextPage), TapDelay);

    public void OnPreviousClick() => this.Tap(button: null, nameof(ShowPreviousPage), TapDelay);

    private void ShowNextPage() => TurnTo(openPage + 1);

    private void ShowPreviousPage() => TurnTo(openPage - 1);

    /// <summary>Called by the timer: the last page is followed by the first.</summary>
    private void TurnByItself() =>
        TurnTo((openPage + 1) % pageCount, OrientationDetector.IsLandscape ? TurnTime : SlowTurnTime);

    private void TurnTo(int page, float time = TurnTime)
    {
        if (page < 0 || page >= pageCount)
            return;
        openPage = page;
        turning?.Kill();
        turning = Strip.DoAnchorPosX(-page * Icons.PageWidth, time).OnComplete(EndTurn);
    }

    private void EndTurn()
    {
        marks.Mark(openPage);
        RestartPageTimer();
    }

    /// <summary>Lets the open page stay for its whole time again.</summary>
    internal void RestartPageTimer()
    {
        CancelCalls(nameof(TurnByItself));
        if (pageCount > 1)
            CallLater(nameof(TurnByItself), SecondsPerPage);
    }
}
