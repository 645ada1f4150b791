using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The lines of <see cref="EditionSection"/> for the main menu. It stays open for those who make levels: start the
/// scene "MenuFirst" with <c>--creator</c> and <c>--developer</c>.
/// </summary>
internal static class EditionsInMenu
{
    internal static IEnumerable<DeveloperLine> Lines()
    {
        var menu = Stage.Current.FindFirst<MainMenu>();
        if (menu == null)
            yield break;
        var windows = menu.Object.Require<MenuWindows>();
        yield return new DeveloperLine("A greeting after the login", "show", windows.ShowLoginGreeting);
        yield return new DeveloperLine("The login", "open", windows.OpenLogin);
        yield return new DeveloperLine("The gifts of the day", "open", windows.OpenDailyBonus);
        yield return new DeveloperLine("The prize of the leagues", "open", windows.OpenLeaguePrize);
        yield return new DeveloperLine("The start of a tournament", "open", windows.OpenTournamentStart);
        yield return new DeveloperLine("The end of a tournament", "open", windows.OpenTournamentEnd);
        yield return new DeveloperLine("Our other games", "open", windows.OpenOtherGames);
        yield return new DeveloperLine("The current level", "play", menu.Object.Require<MenuPlay>().PlayAtOnce);
    }
}
