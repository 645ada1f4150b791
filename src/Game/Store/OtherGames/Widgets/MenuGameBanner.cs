using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the icon of one of the maker's other games on a button of the map: any game, chosen anew whenever the button
/// appears.
/// </summary>
public sealed class MenuGameBanner : Component
{
    private const float RetryDelay = 0.5f;

    public ImageView? Icon;

    protected override void OnEnable() => ChangeIcon();

    public void ChangeIcon()
    {
        var lists = OtherGamesController.Instance;
        var games = lists.HasAllPictures ? lists.ShownGames : lists.BuiltInGames;
        Icon!.Enabled = games.Count > 0;
        if (games.Count == 0)
        {
            // The map may appear before the list of games has been read.
            if (Object.ActiveInTree)
                CallLater(nameof(ChangeIcon), RetryDelay);
            return;
        }

        if (lists.Pictures.IconOf(Chance.Pick(games)) is { } picture)
            Icon.Sprite = picture;
    }
}
