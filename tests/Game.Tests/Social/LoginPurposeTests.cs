using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>A player logs in to ask friends for lives, and gets to the window for that.</summary>
public sealed class LoginPurposeTests : WindowPlayTest
{
    private static FacebookManager Social => FacebookManager.Instance;

    /// <summary>
    /// A player without lives logs in to ask friends for some. Ann has played here, and Ben after her. Zoe has played
    /// on another device.
    /// </summary>
    /// <param name="name">Who logs in; null if the player closes the window.</param>
    /// <param name="expected">The window that opens then: that for asking friends. It is the map if nobody has logged
    /// in, or if Ann is back: it was not she who wanted to ask.</param>
    /// <param name="isGuest">Nobody has logged in here yet.</param>
    [Theory]
    [InlineData("Ben", "Facebook-Lives")]
    [InlineData("Ann", "EpisodeScreen")]
    [InlineData(null, "EpisodeScreen")]
    [InlineData("Zoe", "Facebook-Lives", true)]
    public void A_login_goes_on_to_what_it_was_for(string? name, string expected, bool isGuest = false)
    {
        Player = "other";
        OpenMap(level: 30);
        LogIn("Zoe");
        Player = "here";
        OpenMap(level: 12);
        if (!isGuest)
        {
            LogIn("Ann");
            LogIn("Ben");
        }

        ToMap();
        while (Lives.LivesCount > 0)
            Lives.TakeLife();

        Social.Logout();
        Online.Switches.ForcedLogin = name is null ? null : PersonOf(name);
        LifeWindows.Open(leadsToLevel: false);
        Tap("btn-ask-friends");
        Until(() => Top == "Facebook-Connection");
        if (name is null)
        {
            Until(() => ServiceWindow.Newest is not null);
            ServiceWindow.Newest!.OnClose();
        }

        Until(() => Window.Require("Window/btn-ok").ActiveSelf);
        Tap("btn-ok");
        Until(() => Top != "Facebook-Connection");
        Stage.Run(8);
        Assert.Equal(expected, Top);
        Assert.Equal(name is not null, Social.IsLoggedIn());
        ToMap();

        static Person PersonOf(string name) => new($"id-{name}", name, "neighbour-1");

        void LogIn(string who)
        {
            Social.Logout();
            Online.Switches.ForcedLogin = PersonOf(who);
            Social.Login();
            Stage.Run(8);
        }
    }
}
