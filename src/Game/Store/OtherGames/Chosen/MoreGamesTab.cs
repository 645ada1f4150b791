using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One of the two tabs of <see cref="MoreGamesScreen"/>: the banner of the chosen game, and an icon for each game.
/// <see cref="MoreGamesLayout"/> puts them in their places.
/// </summary>
public sealed class MoreGamesTab : Component
{
    private static readonly Color ChosenNameColor = new(1, 0.87f, 0.149f),
        OtherTitleColor = new(0.35f, 0.35f, 0.35f);

    public SceneObject? GameBanner;

    /// <summary>Holds the icons. Each has the name of its game.</summary>
    public SceneObject? IconArea;

    /// <summary>The titles of this tab and of the other one. A tap on the other title leads there.</summary>
    public TextView? CurrentTitleText,
        OtherTitleText;

    private MoreGamesScreen ParentScreen => Object.Parent!.Require<MoreGamesScreen>();

    /// <summary>The object of each tab has the tab's name.</summary>
    private bool IsForKids => Object.Name == MoreGamesScreen.Kids;

    /// <summary>Settings key: the game that was chosen last on a tab.</summary>
    internal static string GameKeyOf(string tab) =>
        tab == MoreGamesScreen.Kids ? "Kids_lastSelectedAppName" : "Parent_lastSelectedAppName";

    /// <summary>Settings key: 1 once the player has seen the tab. Until then its title has a red mark.</summary>
    private static string SeenKeyOf(bool isForKids) =>
        isForKids ? "more_Games_KidsLayoutOpend" : "more_Games_GamesLayoutOpend";

    protected override void OnEnable()
    {
        ChooseLastGame();
        Settings.SetInt(SeenKeyOf(IsForKids), 1);
        ShowTitles();
    }

    private void ShowTitles()
    {
        CurrentTitleText!.Color = Color.White;
        CurrentTitleText.Object.ShowPart("img_badge", false);

        var isOtherTabNew = Settings.GetInt(SeenKeyOf(!IsForKids)) == 0;
        OtherTitleText!.Color = OtherTitleColor;
        OtherTitleText.Object.ShowPart("img_badge", isOtherTabNew);
    }

    /// <summary>
    /// Chooses the game that was chosen last. If the window no longer has it, the first one of the tab is chosen.
    /// </summary>
    private void ChooseLastGame()
    {
        var lastGame = Settings.GetText(GameKeyOf(Object.Name));
        if (ParentScreen.SelectGame(lastGame))
            return;
        var firstIcon = Object.GetInChildren<GameIcon>(withInactive: true)!;
        ParentScreen.SelectGame(firstIcon.GameName);
    }

    public void ShowChosenGame(GameIcon game)
    {
        Mark(game, isChosen: true);
        GameBanner!.Require<ImageView>().Sprite = game.Banner;
    }

    public void Unmark(GameIcon? game)
    {
        if (game != null)
            Mark(game, isChosen: false);
    }

    private void Mark(GameIcon game, bool isChosen)
    {
        if (IconArea!.Find(game.GameName) is not { } icon)
            return;
        icon.ShowPart("img_border", isChosen);
        icon.Require("txt_name").Require<TextView>().Color = isChosen ? ChosenNameColor : Color.White;
    }
}
