using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A row with an icon for each of the maker's other games. A tap on an icon opens a window that asks whether the player
/// wants to see that game in the store.
/// </summary>
/// <param name="questionWindow">The window that asks: one of those that <see cref="RedirectToStorePopup"/>
/// names.</param>
public abstract class GameIconStrip(string questionWindow) : Component
{
    /// <summary>The parent of the icons, and the hidden one that is copied for each game.</summary>
    public SceneObject? Content,
        IconTemplate;

    protected static List<OtherGame> Games => OtherGamesController.Instance.ShownGames;

    protected override void OnStart() => Games.ForEach(AddIcon);

    private void AddIcon(OtherGame game)
    {
        var icon = IconTemplate!.Copy(Content);
        // A tap finds its game by this name.
        icon.Name = game.GameId;
        if (OtherGamesController.Instance.GetIcon(game.IconName) is { } picture)
            icon.Require<ImageView>().Sprite = picture;
        icon.SetActive(true);
    }

    public void OnGameIconClick(SceneObject icon)
    {
        if (OtherGameTaps.TryTap())
            StartRoutine(RedirectToStorePopup.OpenAfterTap(questionWindow, gameId: icon.Name, TellOffline));
    }

    protected virtual void TellOffline() => OtherGameTaps.TellOffline();
}
