using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>What pages, packages and systems around other editions call or are asked for, by name.</summary>
public sealed class EditionTests : WindowPlayTest
{
    [Fact]
    public void The_package_for_telephones_is_asked_by_its_own_names()
    {
        List<string> asked = [];
        UtilityPack.Native = (type, method, arguments) =>
        {
            asked.Add($"{type.Split('.')[^1]}.{method}({string.Join(", ", arguments)})");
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
        pack.Initialize();
        Assert.Equal(
            (33, "CET", "", "NA", true),
            (
                pack.GetOsVersion(),
                pack.GetCurrentTimeZone(),
                pack.GetDeviceDpi(),
                pack.GetCountryCode(),
                pack.IsAppInstalled("com.x")
            )
        );
        pack.ShowRateUs("https://x");
        pack.GetSharedPreference("key", UtilityPack.PreferenceType.TypeString);
        pack.ShowToast("Hi", UtilityPack.Duration.LengthShort, UtilityPack.ToastGravity.BottomRight);
        pack.ShowDialog("t", "m", true, "yes", "null", "null");
        pack.ShowDialog("t", "m", true, "yes", "no", "null");
        pack.ShowDialog("t", "m", false, "yes", "no", "later");
        (pack.PlusOneClass, pack.PlusOneUrl) = ("PlusOne", "https://y");
        pack.InitializePlusOne(false);
        pack.SetAnnotation(1);
        pack.SetSize(2);
        pack.ShowPlusOneButton(30, 40);
        pack.RemovePlusOneButton();
        Assert.True(pack.IsLiked());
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
            asked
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
        Settings.SetInt("livesCount", 2);
        var page = new SceneObject("page").Add<WebCallBack>();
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
        Assert.Equal((isNew ? 5 : 2, isNew), (Settings.GetInt("livesCount"), Settings.Has("lastLifeRefilledTime")));
        Settings.SetInt("livesCount", 3);
        Until(() => MapScreen.Instance != null, 3);
        page.localStorageAllStore();
        Assert.Equal((3, true), (Settings.GetInt("livesCount"), WebCallBack.Instance == page && page.HasBegun));
    }

    [Fact]
    public void A_notice_is_written_as_its_system_wants_it()
    {
        var toast = StoreNotices.Instance.MakeNotification(
            "Lives",
            "5 < 6 & \"full\"",
            "lives=5",
            "heart.png",
            90,
            out var time
        );
        Assert.Equal(
            """<toast launch="lives=5"><visual><binding template="ToastGeneric"><text>Lives</text><text>5 &lt; 6 &amp; "full"</text><image placement="hero" src="ms-appx:///Assets/heart.png" /></binding></visual></toast>""",
            toast.ToString(System.Xml.Linq.SaveOptions.DisableFormatting)
        );
        Assert.Equal(90, (time - Clock.Local).TotalMinutes);
    }
}
