/*
 * Builds a list of help pages whenever the component is enabled, and lets the player turn them one
 * at a time. A tap goes through Press, which calls the matching action by its name after a delay.
 * The actions for next and previous move PageIndex within Pages, then ShowPage draws that page and
 * SetUsable updates both buttons.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pages of "How to play": in a level first the things on its board, then the entries of the loading screen's list that have a page number.</summary>
public sealed class HowToPlay : Component
{
    private const float PressDelay = 0.5f;

    /// <summary>The pages in their order; a list of its own, the loading screen keeps all its tips.</summary>
    public List<GameTip> Pages = [];

    public ImageView? PageImage;
    public TextView? Description;
    public Button? NextButton, PreviousButton;
    public int PageIndex;

    protected override void OnEnable()
    {
        var loading = GameUIController.Instance.LoadingHintScreen;
        var tips = loading != null && loading.Get<LoadingHint>() is { } hints ? hints.AllTips : [];
        // Entries with -1 are left out, so ids 2, -1, 0 give the order 0, 2. The sort is stable:
        // equal ids keep their order in the tips.
        Pages = [.. ThingsHere(), .. tips.Where(tip => tip.HowtoPlayOrderId != -1).OrderBy(tip => tip.HowtoPlayOrderId)];
        ShowPage();
        SetUsable(PreviousButton, false);
        if (Pages.Count == 0) SetUsable(NextButton, false);
    }

    private static List<GameTip> ThingsHere()
    {
        if (!ScreenStack.Instance.IsScreenOpen(ScreenNames.Level) || Board.Instance == null || Board.Instance.Document is not { } level) return [];
        try
        {
            // The list is filled here, inside the try. Returning the bare query would run it in
            // the caller, where a LevelException is not caught.
            return [.. TaughtThing.In(level).Select(thing => new GameTip { ImgToSet = thing.Picture, DescToSet = thing.Lesson })];
        }
        catch (LevelException)
        {
            // The fault lies in a part that the board did without.
            return [];
        }
    }

    public void OnNextButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OnNextButton));

    public void OnPreviousButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OnPreviousButton));

    public void OnClose(Button clickedButton) => Press(clickedButton, nameof(OnCloseButton));

    public void OnNextButton()
    {
        // With three pages the index stops at 2. With none the limit is -1, so it stays at 0.
        if (PageIndex < Pages.Count - 1) PageIndex++;
        ShowPage();
        SetUsable(NextButton, PageIndex < Pages.Count - 1);
        SetUsable(PreviousButton, true);
    }

    public void OnPreviousButton()
    {
        if (PageIndex > 0) PageIndex--;
        ShowPage();
        SetUsable(PreviousButton, PageIndex != 0);
        SetUsable(NextButton, true);
    }

    public void OnCloseButton() => ScreenStack.Instance.OnBackButtonPressed(true);

    private void Press(Button clickedButton, string action)
    {
        if (!InputController.IsInputEnabled) return;
        GameUIController.Instance.OnButtonTap(clickedButton);
        // Shuts the input while the action is pending, so that the check above drops a quick
        // second tap.
        InputController.Instance.DisableInputFor(PressDelay);
        CallLater(action, Constants.TapDelay);
    }

    private void ShowPage()
    {
        // Without pages, picture and text stay as they are.
        if (PageIndex >= Pages.Count) return;
        var page = Pages[PageIndex];
        if (PageImage != null) PageImage.Sprite = page.ImgToSet;
        if (Description != null) Description.SetTextById(page.DescToSet);
    }

    private static void SetUsable(Button? button, bool usable)
    {
        if (button == null) return;
        button.Interactable = usable;
        if (button.Object.Get<ImageView>() is { } picture) picture.Color = Color.White with { A = usable ? 1 : 0.5f };
    }
}
