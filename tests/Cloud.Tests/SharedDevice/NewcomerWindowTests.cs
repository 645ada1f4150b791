using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Somebody logs in by the window in which players choose a name, where another player is logged in by e-mail. The
/// window asks whether they are the same.
/// </summary>
public sealed class NewcomerWindowTests : PlayersTest
{
    /// <summary>Mia has played on this device, and is logged in by e-mail.</summary>
    private static readonly (int Level, int Hammers) WhatMiaHas = (5, 9);

    /// <summary>
    /// Ben takes over from Mia: he chooses his name in the window, and says that he is somebody else. The world must
    /// not store his name beside her row, which is erased a week later.
    /// </summary>
    [Fact]
    public void A_newcomers_name_stays_when_whoever_played_before_is_erased()
    {
        Play(Shared);
        Reach(ByMail("mia"), WhatMiaHas.Level, WhatMiaHas.Hammers);
        AskForErasure();
        Assert.True(ErasureRequest.IsPending);

        BeginAnewAs("Ben");
        Sync();
        Assert.Equal(Beginner, State);
        var ben = FacebookManager.Instance.MyId;
        // The cloud does not know his social account yet.
        Change(UserProfile.PlayerId, Platform.Change.Set("FB_Id", FacebookManager.DefaultId));

        Time.Advance(UntilErasure);
        var people = Online.Current.World.People;
        Assert.Equal("Ben", Assert.Single(people.Known("")).Person.Name);
        Assert.NotEmpty(people.FriendsOf(ben));
    }

    /// <summary>
    /// Mia, who is logged in by e-mail, adds a social account. The first time it can't be looked up.
    /// </summary>
    /// <param name="typesName">The second time she types the name again, and does not choose it among known
    /// ones.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_goes_on_is_asked_again_after_a_login_that_failed(bool typesName)
    {
        var miasId = LogInTwice(typesName, window => window.OnMe());
        Assert.Equal(WhatMiaHas, State);
        Assert.Equal(miasId, UserProfile.PlayerId);
        Assert.Equal(FacebookManager.Instance.MyId, RowOf(miasId).Text("FB_Id"));
    }

    /// <summary>Ben logs in where Mia is logged in by e-mail. The first time his account can't be looked up.</summary>
    /// <param name="typesName">The second time he types the name again, and does not choose it among known
    /// ones.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_begins_anew_is_asked_again_after_a_login_that_failed(bool typesName)
    {
        var miasId = LogInTwice(typesName, window =>
        {
            window.OnNotMe();
            window.OnBeginAnew();
        });
        Assert.Equal(Beginner, State);
        Assert.NotEqual(miasId, UserProfile.PlayerId);
        Assert.Equal(FacebookManager.DefaultId, RowOf(miasId).Text("FB_Id"));
    }

    /// <summary>
    /// Ben begins anew where Mia is logged in by e-mail. The answers are slow, and somebody taps "Log in" once more,
    /// and closes that window.
    /// </summary>
    /// <param name="after">Seconds until that second tap.</param>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.5f)]
    public void A_login_that_is_begun_anew_has_never_been(float after)
    {
        Play(Shared);
        Reach(ByMail("mia"), WhatMiaHas.Level, WhatMiaHas.Hammers);
        var miasId = UserProfile.PlayerId;

        // Ben's login is on its way when the second one begins.
        var window = OpenLogIn();
        Online.Switches.Delay = 1;
        TypeName(window, "Ben");
        window.OnNotMe();
        window.OnBeginAnew();
        Stage.Run(after);
        Assert.False(InputController.IsInputEnabled);
        FacebookManager.Instance.Login();
        Stage.Run(4);
        Assert.Equal(WhatMiaHas, State);
        Assert.Equal(miasId, UserProfile.PlayerId);
        Assert.Equal(FacebookManager.DefaultId, FacebookManager.Instance.MyId);

        // The second window can be closed, and a third login works.
        Online.Switches.Delay = 0;
        ServiceWindow.Newest!.OnClose();
        Stage.Run(2);
        Assert.True(InputController.IsInputEnabled);
        BeginAnewAs("Ben");
        Stage.Run(3);
        Assert.Equal(Beginner, State);
    }

    /// <param name="answer">Says whether the progress on this device is theirs.</param>
    /// <returns>Mia's id.</returns>
    private string LogInTwice(bool typesName, Action<LogInWindow> answer)
    {
        const string name = "Moni";
        Play(Shared);
        Reach(ByMail("mia"), WhatMiaHas.Level, WhatMiaHas.Hammers);
        var miasId = UserProfile.PlayerId;

        Online.Switches.Read("fail 1 look up PL_UserProfile");
        var window = OpenLogIn();
        TypeName(window, name);
        answer(window);
        Stage.Run(3);
        Assert.Equal(WhatMiaHas, State);
        Assert.Equal(FacebookManager.DefaultId, FacebookManager.Instance.MyId);
        Assert.False(FacebookManager.Instance.IsLoggedIn());

        window = OpenLogIn();
        if (typesName)
        {
            TypeName(window, name);
            // The name is known by now: they are that Moni.
            window.OnMe();
        }
        else
        {
            var known = window.Object.Require("Window/known/content").Children;
            window.OnKnown(known.First(one => one.ActiveSelf).Require<Button>());
        }

        answer(window);
        Stage.Run(3);
        return miasId;
    }

    private void BeginAnewAs(string name)
    {
        var window = OpenLogIn();
        TypeName(window, name);
        // The name may have been written down by a login that failed: then there is one more question.
        window.OnNotMe();
        if (!window.Object.Require("anew").ActiveSelf)
            window.OnNotMe();
        window.OnBeginAnew();
        Stage.Run(1);
    }

    /// <summary>Opens the window in which players log in. Other tests skip it by a switch.</summary>
    private LogInWindow OpenLogIn()
    {
        Online.Switches.ForcedLogin = null;
        FacebookManager.Instance.Login();
        Stage.Run(0.2f);
        return (LogInWindow)ServiceWindow.Newest!;
    }

    private static void TypeName(LogInWindow window, string name)
    {
        window.Object.Require("Window/input-name").Require<InputField>().Text = name;
        window.OnGo();
    }
}
