using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the icons of three of the maker's other games side by side, and of the next three whenever it appears again.
/// </summary>
public sealed class MenuGameTrio : Component
{
    /// <summary>Settings key: the place in the list of the game that is shown next.</summary>
    private const string NextKey = "IconChnage_Count";

    private const float Delay = 0.1f;

    public ImageView? Icon1,
        Icon2,
        Icon3;

    protected override void OnEnable() => CallLater(nameof(ChangeIcons), Delay);

    public void ChangeIcons()
    {
        var lists = OtherGamesController.Instance;
        var games = lists.BuiltInGames;
        if (games.Count == 0)
            return;
        var next = Settings.GetInt(NextKey);
        foreach (var icon in new[] { Icon1!, Icon2!, Icon3! })
        {
            if (next < 0 || next >= games.Count)
                next = 0;
            if (lists.Pictures.IconOf(games[next]) is { } picture)
                icon.Sprite = picture;
            next++;
        }

        Settings.SetInt(NextKey, next);
    }
}
