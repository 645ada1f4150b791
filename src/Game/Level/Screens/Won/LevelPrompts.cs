using System.Globalization;

namespace Pelloria.Game;

/// <summary>After which levels players are asked for something. The lists can be tuned from outside.</summary>
public static class LevelPrompts
{
    /// <summary>Beyond this level there are no lists: the prompts come in equal steps from their last level on.</summary>
    private const int LastListed = 200, Step = 20, RatePrompt = 162, RateButton = 189, Login = 199;

    /// <param name="level">The level just won.</param>
    /// <param name="isNewest">It has opened the next one.</param>
    public static (List<int> RatePrompts, List<int> RateButtons, List<int> Logins) After(int level, bool isNewest)
    {
        // Episodes that came after release have a list of their own.
        var reviews = AddedEpisodes.Of(level)?.ReviewLevels ?? [];
        if (level > LastListed && isNewest) return (In(RatePrompt), [.. In(RateButton), .. reviews], In(Login));
        var remote = FirebaseController.Instance.Config;
        return ([.. Read(remote.rate_popup_freq_lc), UserProfile.TotalLevels], [.. Read(remote.rate_btn_freq_lc), .. reviews], Read(remote.fb_popup_freq_lc));

        List<int> In(int last) => (level - last) % Step == 0 ? [level] : [];
    }

    /// <summary>Numbers between commas. They come from outside: what is none is left out.</summary>
    public static List<int> Read(string list) =>
        [.. list.Split(',').Where(text => int.TryParse(text, CultureInfo.InvariantCulture, out _)).Select(text => int.Parse(text, CultureInfo.InvariantCulture))];
}
