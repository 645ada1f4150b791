using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Says after which won levels players are asked to rate the game or to log in. For early levels there are lists, which
/// the makers can change at any time.
/// </summary>
public static class LevelPrompts
{
    /// <summary>
    /// The lists hold up to this level. Then each question comes again after every 20 levels, counted from the level
    /// below.
    /// </summary>
    private const int LastListed = 200,
        Step = 20;

    /// <summary>The last level in the list of each question.</summary>
    private const int RatePrompt = 162,
        RateButton = 189,
        Login = 199;

    /// <summary>
    /// Levels after which a window asks for a rating, there is a button for it, and players are asked to log in.
    /// </summary>
    /// <param name="level">The level that was just won.</param>
    /// <param name="isNewest">The win has opened the next level. If it was won before, the lists are read beyond level
    /// 200, too.</param>
    public static (List<int> RatePrompts, List<int> RateButtons, List<int> Logins) After(int level, bool isNewest)
    {
        // Episodes that were added after the release have a list of their own.
        var reviews = AddedEpisodes.Of(level)?.ReviewLevels ?? [];
        if (level > LastListed && isNewest)
            return (IfDue(RatePrompt), [.. IfDue(RateButton), .. reviews], IfDue(Login));
        var remote = FirebaseController.Instance.Config;
        return (
            [.. Read(remote.RatingPromptLevels), UserProfile.TotalLevels],
            [.. Read(remote.RatingButtonLevels), .. reviews],
            Read(remote.LoginPromptLevels)
        );

        List<int> IfDue(int last) => (level - last) % Step == 0 ? [level] : [];
    }

    /// <summary>
    /// Reads numbers between commas. The list comes from a server, so whatever is no number is left out.
    /// </summary>
    public static List<int> Read(string list) =>
        [
            .. list.Split(',')
                .Where(text => int.TryParse(text, CultureInfo.InvariantCulture, out _))
                .Select(text => int.Parse(text, CultureInfo.InvariantCulture)),
        ];
}
