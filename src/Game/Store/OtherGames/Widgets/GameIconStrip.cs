using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A row with an icon for each of the maker's other games, except those for kids. After a tap on an icon,
/// <see cref="StoreQuestion"/> asks whether the player wants to see that game in the store.
/// </summary>
public abstract class GameIconStrip : Component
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
        if (OtherGamesController.Instance.Pictures.IconOf(game) is { } picture)
            icon.Require<ImageView>().Sprite = picture;
        icon.SetActive(true);
    }

    public void OnGameIconClick(SceneObject icon)
    {
        var game = Games.Find(one => one.GameId == icon.Name);
        if (game is not null && OtherGameTaps.TryTap())
            StartRoutine(OtherGameTaps.AskToVisitStore(game, ShowOfflineMessage));
    }

    protected virtual void ShowOfflineMessage() => OtherGameTaps.ShowOfflineMessage();
}
