using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The edition for browsers: the page around the game calls its methods by their names.</summary>
public sealed class BrowserPageTests : WindowPlayTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_browsers_page_begins_the_game_once_and_only_a_new_player_gets_new_lives(bool isNew)
    {
        Restart();
        if (!isNew)
            Settings.SetInt("isFBGameStart", 1);
        const int storedLives = 2;
        Settings.SetInt("livesCount", storedLives);
        var page = new SceneObject("page").Add<BrowserPage>();

        // The page covers the game while somebody uses another one.
        var pause = page.PauseCover = new SceneObject("pause");
        page.Lost_Focus();
        Assert.True(pause.ActiveSelf);
        page.Get_FocusBack();
        Assert.False(pause.ActiveSelf);

        // The page has loaded all that it has stored.
        page.localStorageAllStore();
        Assert.Equal(isNew ? LifeController.MaxLivesCount : storedLives, Settings.GetInt("livesCount"));

        // A second call changes nothing.
        Until(() => MapScreen.Instance != null, 3);
        var map = MapScreen.Instance;
        page.localStorageAllStore();
        Stage.Run(0.1f);
        Assert.True(map != null && MapScreen.Instance == map);

        // The scene with the page's object is loaded again. Its new object would begin the game anew.
        var second = new SceneObject("page");
        second.Add<BrowserPage>();
        Stage.Step();
        Assert.Equal((true, false), (second == null, page == null));
    }

    [Fact]
    public void The_game_begins_by_itself_if_the_page_stays_silent()
    {
        Restart();
        Settings.SetInt("livesCount", 2);
        var page = new SceneObject("page").Add<BrowserPage>();
        page.BeginSoon();
        Stage.Run(2.8f);
        Assert.Null(MapScreen.Instance);
        Until(() => MapScreen.Instance != null, 3);
        Assert.NotNull(MapScreen.Instance);

        // What the page has stored did not come, so nobody knows whether the player is new.
        Assert.Equal(2, Settings.GetInt("livesCount"));
    }

    /// <summary>Pages know the methods by these names, so none may be renamed or deleted.</summary>
    [Fact]
    public void Every_call_of_a_page_finds_its_method()
    {
        string[] calls =
        [
            .. "localStorageAllStore Lost_Focus Get_FocusBack printValueText WebViewScriptNotify".Split(' '),
            // These have nothing to do here.
            .. "CheckBrowserVersionValue BrowserVersionVerification Set_StoreData Delete_StoreData".Split(' '),
            .. "localStorageStore Get_StoreData SetUserUniqueId Create_CognitoIdentity".Split(' '),
            .. "GetCognitoIdentityId localStorageValue EnableTouch DisableTouch".Split(' '),
            "MakeListofPlyerPlayerPrefs",
        ];
        Assert.DoesNotContain(calls, name => typeof(BrowserPage).GetMethod(name) is null);
    }
}
