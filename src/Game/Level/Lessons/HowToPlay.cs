using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window "How to play". If it is opened in a level, its first pages explain the things on that board. Then come
/// the tips of the loading screen that have a page number.
/// </summary>
public sealed class HowToPlay : Component
{
    /// <summary>A button that cannot be used is as opaque as this.</summary>
    private const float DimmedAlpha = 0.5f;

    public List<GameTip> Pages { get; private set; } = [];

    public ImageView? PageImage;
    public TextView? Description;
    public Button? NextButton,
        PreviousButton;

    /// <summary>The place of the page on the screen among <see cref="Pages"/>.</summary>
    private int pageIndex;

    private bool HasNextPage => pageIndex < Pages.Count - 1;

    private bool HasPreviousPage => pageIndex > 0;

    protected override void OnEnable()
    {
        const int noPage = -1;
        var loadingScreen = GameUIController.Instance.LoadingHintScreen;
        var tips = loadingScreen != null && loadingScreen.Get<LoadingHint>() is { } hints ? hints.AllTips : [];
        var tipsWithPage = tips.Where(tip => tip.PageInHowToPlay != noPage).OrderBy(tip => tip.PageInHowToPlay);
        Pages = [.. PagesOfBoard(), .. tipsWithPage];
        ShowPage();
    }

    /// <summary>A page for each thing on the board of the running level.</summary>
    private static List<GameTip> PagesOfBoard()
    {
        var board = ScreenStack.Instance.IsScreenOpen(ScreenNames.Level) ? Board.Instance : null;
        if (board == null || board.Document is not { } level)
            return [];
        try
        {
            return
            [
                .. LessonTopic
                    .In(level)
                    .Select(thing => new GameTip { Picture = thing.Picture, TextId = thing.Lesson }),
            ];
        }
        catch (LevelException)
        {
            // The level has a fault, in a part that its board does without. The other pages are shown all the same.
            return [];
        }
    }

    public void OnNextButtonPressed(Button clickedButton) => Press(clickedButton, nameof(ShowNextPage));

    public void OnPreviousButtonPressed(Button clickedButton) => Press(clickedButton, nameof(ShowPreviousPage));

    public void OnClose(Button clickedButton) => Press(clickedButton, nameof(Close));

    public void ShowNextPage()
    {
        if (HasNextPage)
            pageIndex++;
        ShowPage();
    }

    public void ShowPreviousPage()
    {
        if (HasPreviousPage)
            pageIndex--;
        ShowPage();
    }

    public void Close() => ScreenStack.Instance.RequestCloseTop();

    private void Press(Button clickedButton, string action) =>
        this.Tap(clickedButton, action, GameUIController.LongTapDelay);

    private void ShowPage()
    {
        SetUsable(NextButton, HasNextPage);
        SetUsable(PreviousButton, HasPreviousPage);
        if (pageIndex >= Pages.Count)
            return;
        var page = Pages[pageIndex];
        if (PageImage != null)
            PageImage.Sprite = page.Picture;
        if (Description != null)
            Description.SetTextById(page.TextId);
    }

    private static void SetUsable(Button? button, bool usable)
    {
        if (button == null)
            return;
        button.Interactable = usable;
        if (button.Object.Get<ImageView>() is { } picture)
            picture.Color = Color.White with { A = usable ? 1 : DimmedAlpha };
    }
}
