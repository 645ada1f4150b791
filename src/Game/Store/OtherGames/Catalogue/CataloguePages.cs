using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The icons on one tab of a <see cref="GameCatalogue"/>, on pages side by side. The player turns them by a swipe or an
/// arrow, and they turn by themselves when the player does nothing. The parts are in the template GamePages, with a
/// hidden page that is copied.
/// </summary>
public sealed class CataloguePages : Component
{
    /// <summary>Seconds in which a page turns. In an upright window one that turns by itself takes longer.</summary>
    private const float TurnTime = 0.3f,
        SlowTurnTime = 0.4f;

    private const float TapDelay = 0.3f,
        DefaultSecondsPerPage = 6;

    /// <summary>In pixels of the window.</summary>
    private const float ShortestSwipe = 75;

    private int pageCount;

    /// <summary>0 is the first.</summary>
    private int openPage;

    private TweenHandle? turning;

    /// <summary>A single page has no dot.</summary>
    public bool HidesSingleDot { get; set; }

    private GameCatalogue Catalogue => Object.GetAbove<GameCatalogue>()!;

    /// <summary>Holds the pages, and moves to the left as they turn.</summary>
    private SceneObject Strip => Object.Require("view/content");

    private SceneObject EmptyPage => Strip.Require("page");

    private float PageWidth => EmptyPage.Rect!.Size.X;

    private PageMarks Marks => new(Object, pageCount);

    /// <summary>The remote configuration has the time as a text, such as "6.5".</summary>
    private static float SecondsPerPage
    {
        get
        {
            var text = FirebaseController.Instance.Config.SecondsPerGamePage;
            var isNumber = float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds);
            return isNumber && seconds is > 0 and < 3600 ? seconds : DefaultSecondsPerPage;
        }
    }

    protected override void OnCreate()
    {
        MakePages(Catalogue.Games.On(Object.Parent!.Name));
        Object.Require("view").Require<SwipeArea>().Swiped += OnSwipe;
    }

    protected override void OnEnable()
    {
        // The window may have been turned while the strip was moving.
        turning?.Kill();
        Strip.AnchoredPosition = new Vector2(-openPage * PageWidth, 0);
        EndTurn();
    }

    protected override void OnDisable() => CancelCalls();

    // ---- Making the pages ----

    private void MakePages(List<OtherGame> games)
    {
        var pages = games.Chunk(PlacesOn(EmptyPage).Count()).ToList();
        pageCount = pages.Count;
        for (var i = 0; i < pageCount; i++)
        {
            var page = EmptyPage.Copy(Strip);
            page.Name = $"page {i}";
            page.AnchoredPosition = new Vector2(i * PageWidth, 0);
            foreach (var (place, game) in PlacesOn(page).Zip(pages[i]))
                Fill(place, game);
            page.SetActive(true);
        }

        Marks.Make(HidesSingleDot);
    }

    /// <summary>A page has rows, and these have a place for each game.</summary>
    private static IEnumerable<SceneObject> PlacesOn(SceneObject page) => page.Children.SelectMany(row => row.Children);

    private static void Fill(SceneObject place, OtherGame game)
    {
        if (OtherGamesController.Instance.IconOf(game) is not { } icon)
            return;
        // A tap finds its game by this name.
        place.Name = game.GameId;
        place.Require<ImageView>().Sprite = icon;
        place.Require("txt-name").Require<TextView>().Text = game.GameName;
        place.SetActive(true);
    }

    /// <summary>The icon of a game; null if no page has it.</summary>
    internal SceneObject? FindIcon(string gameId) =>
        Strip.Children.SelectMany(PlacesOn).FirstOrDefault(place => place.Name == gameId);

    // ---- Turning ----

    /// <param name="distance">How far the finger has gone to the right, in pixels of the window.</param>
    private void OnSwipe(float distance)
    {
        if (distance > ShortestSwipe)
            ShowPreviousPage();
        else if (distance < -ShortestSwipe)
            ShowNextPage();
    }

    public void OnNextClick() => TapArrow(nameof(ShowNextPage));

    public void OnPreviousClick() => TapArrow(nameof(ShowPreviousPage));

    private void TapArrow(string action)
    {
        if (OtherGameTaps.TryTap())
            CallLater(action, TapDelay);
    }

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
        turning = Strip.DoAnchorPosX(-page * PageWidth, time).OnComplete(EndTurn);
    }

    private void EndTurn()
    {
        Marks.Mark(openPage);
        StayOpen();
    }

    /// <summary>Lets the open page stay for its whole time again.</summary>
    internal void StayOpen()
    {
        CancelCalls(nameof(TurnByItself));
        if (pageCount > 1)
            CallLater(nameof(TurnByItself), SecondsPerPage);
    }
}
