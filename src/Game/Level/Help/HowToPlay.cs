using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pages of "How to play": in a level first the things on its board, then the entries of the loading screen's list that have a page number.</summary>
public sealed class HowToPlay : Component
{
    private const float PressDelay = 0.5f;

    /// <summary>The pages in their order; a list of its own, the loading screen keeps all its tips.</summary>
    public List<LoadingHintDetails> LoadingHintsDetailsList = [];

    public ImageView? _imgToSet;
    public TextView? description;
    public Button? nextButton, previousButton;
    public int currentIndexNumber;

    protected override void OnEnable()
    {
        var loading = GameUIController.instance.loadingHintScreen;
        var tips = loading != null && loading.Get<LoadingHint>() is { } hints ? hints.LoadingHintsDetailsList : [];
        LoadingHintsDetailsList = [.. ThingsHere(), .. tips.Where(tip => tip.HowtoPlayOrderId != -1).OrderBy(tip => tip.HowtoPlayOrderId)];
        ShowPage();
        SetUsable(previousButton, false);
        if (LoadingHintsDetailsList.Count == 0) SetUsable(nextButton, false);
    }

    private static List<LoadingHintDetails> ThingsHere()
    {
        if (!StackManager.instance.isScreenAvailable(ScreenNames.GamePlay) || GamePlay.instance == null || GamePlay.instance.Document is not { } level) return [];
        try
        {
            return [.. TaughtThing.In(level).Select(thing => new LoadingHintDetails { ImgToSet = thing.Picture, DescToSet = thing.Lesson })];
        }
        catch (LevelException)
        {
            // The fault lies in a part that the board did without.
            return [];
        }
    }

    public void OnNextButtonPresed(Button clickedButton) => Press(clickedButton, nameof(OnNextButton));

    public void OnPreviousButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OnPreviousButton));

    public void OnClose(Button clickedButton) => Press(clickedButton, nameof(OnCloseButton));

    public void OnNextButton()
    {
        if (currentIndexNumber < LoadingHintsDetailsList.Count - 1) currentIndexNumber++;
        ShowPage();
        SetUsable(nextButton, currentIndexNumber < LoadingHintsDetailsList.Count - 1);
        SetUsable(previousButton, true);
    }

    public void OnPreviousButton()
    {
        if (currentIndexNumber > 0) currentIndexNumber--;
        ShowPage();
        SetUsable(previousButton, currentIndexNumber != 0);
        SetUsable(nextButton, true);
    }

    public void OnCloseButton() => StackManager.instance.OnBackButtonPressed(true);

    private void Press(Button clickedButton, string action)
    {
        if (!InputController.canInput) return;
        GameUIController.instance.OnButtonTap(clickedButton, GameUIController.ButtonTypes.blue_button_type_1, true);
        InputController.instance.DisableInputForDelay(PressDelay);
        CallLater(action, Constants.MethodInvokeDelay);
    }

    private void ShowPage()
    {
        if (currentIndexNumber >= LoadingHintsDetailsList.Count) return;
        var page = LoadingHintsDetailsList[currentIndexNumber];
        if (_imgToSet != null) _imgToSet.Sprite = page.ImgToSet;
        if (description != null) description.setTextWithID(page.DescToSet, false);
    }

    private static void SetUsable(Button? button, bool usable)
    {
        if (button == null) return;
        button.Interactable = usable;
        if (button.Object.Get<ImageView>() is { } picture) picture.Color = Color.White with { A = usable ? 1 : 0.5f };
    }
}
