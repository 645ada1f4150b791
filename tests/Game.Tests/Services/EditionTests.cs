using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// Editions for telephones, browsers and a store of the system: what their packages and pages call in the game, or are
/// asked for, goes by name.
/// </summary>
public sealed class EditionTests : WindowPlayTest
{
    [Fact]
    public void The_package_for_telephones_is_asked_by_its_own_names()
    {
        List<string> calls = [];
        UtilityPack.Native = (type, method, arguments) =>
        {
            calls.Add($"{type.Split('.')[^1]}.{method}({string.Join(", ", arguments)})");
            return method switch
            {
                "currentActivity" => "now",
                "getOsVersion" => 33,
                "getTimeZone" => "CET",
                "isAppInstalled" or "liked" => true,
                _ => null,
            };
        };

        var pack = UtilityPack.GetInstance();
        Assert.Equal((33, "CET"), (pack.GetOsVersion(), pack.GetCurrentTimeZone()));
        // The package has no answer to these two.
        Assert.Equal(("", "NA"), (pack.GetDeviceDpi(), pack.GetCountryCode()));
        Assert.True(pack.IsAppInstalled("com.x"));

        pack.ShowRateUs("https://x");
        pack.GetSharedPreference("key", PreferenceType.String);
        pack.ShowToast("Hi", ToastDuration.Short, ToastGravity.BottomRight);

        pack.ShowDialog("t", "m", true, "yes");
        pack.ShowDialog("t", "m", true, "yes", "no");
        pack.ShowDialog("t", "m", false, "yes", "no", "later");

        var button = pack.PlusOne;
        (button.ClassName, button.Url, button.Annotation, button.Size) = ("PlusOne", "https://y", 1, 2);
        button.Initialize(showLog: false);
        button.Show(30, 40);
        button.Remove();
        Assert.True(button.IsPressed());

        Assert.Equal(
            [
                ".currentActivity()",
                "UtilityPack.getOsVersion()",
                "UtilityPack.getTimeZone()",
                "UtilityPack.getDeviceDpi(now)",
                "UtilityPack.getCountryCode(now)",
                "UtilityPack.isAppInstalled(com.x)",
                "UtilityPack.showRateUs(https://x, now)",
                "UtilityPack.GetSharedPreference(now, key, 4)",
                "UtilityPack.showToast(now, Hi, 2, 9)",
                "UtilityPack.showSingleButtonNativePopup(now, t, m, yes, True)",
                "UtilityPack.showDoubleButtonNativePopup(now, t, m, yes, no, True)",
                "UtilityPack.showTripleButtonNativePopup(now, t, m, yes, no, later, False)",
                "PlusOne.initialize(now, https://y, False)",
                "PlusOne.onCreated()",
                "PlusOne.onStarted()",
                "PlusOne.onResumed()",
                "PlusOne.GooglePlusOneButtonShown(30, 40, 1, 2)",
                "PlusOne.onStopped()",
                "PlusOne.removePlus(now)",
                "PlusOne.liked(now)",
            ],
            calls
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_browsers_page_begins_the_game_once_and_only_a_new_player_gets_new_lives(bool isNew)
    {
        Restart();
        if (!isNew)
            Settings.SetInt("isFBGameStart", 1);
        const int storedLives = 2,
            livesOfNewPlayer = 5;
        Settings.SetInt("livesCount", storedLives);
        var page = new SceneObject("page").Add<WebCallBack>();

        // The page covers the game while somebody uses another one.
        var pause = page.PauseCover = new SceneObject("pause");
        page.Lost_Focus();
        Assert.True(pause.ActiveSelf);
        page.Get_FocusBack();
        Assert.False(pause.ActiveSelf);

        var loading = new SceneObject("loading");
        loading.SetActive(false);
        loading.Add<LoadingBarScreen>();
        page.MainSceneLoader = loading;
        page.localStorageAllStore();
        Assert.Equal(isNew ? livesOfNewPlayer : storedLives, Settings.GetInt("livesCount"));
        Assert.Equal(isNew, Settings.Has("lastLifeRefilledTime"));

        // A second call changes nothing.
        Settings.SetInt("livesCount", 3);
        Until(() => MapScreen.Instance != null, 3);
        page.localStorageAllStore();
        Assert.Equal(3, Settings.GetInt("livesCount"));
        Assert.True(WebCallBack.Instance == page && page.HasBegun);
    }

    [Fact]
    public void A_notice_is_written_as_its_system_wants_it()
    {
        var notice = new StoreNotice
        {
            Title = "Lives",
            Text = "5 < 6 & \"full\"",
            Data = "lives=5",
            Picture = "heart.png",
        };
        Assert.Equal(
            """<toast launch="lives=5"><visual><binding template="ToastGeneric"><text>Lives</text><text>5 &lt; 6 &amp; "full"</text><image placement="hero" src="ms-appx:///Assets/heart.png" /></binding></visual></toast>""",
            StoreNotices.Instance.Write(notice).ToString(System.Xml.Linq.SaveOptions.DisableFormatting)
        );
    }
}
