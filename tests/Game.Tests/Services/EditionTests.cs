/*
 * Runs the game's adapters for several platforms without the platforms themselves. Where an
 * adapter would call out, a test puts its own function into a static hook, such as
 * `TelephoneSystem.CallPackage`, before the first call, and compares what arrives there by exact
 * text and order. The other tests build scene objects or play a level, and then read positions,
 * visibility, stored settings or XML. Names of methods and setting keys stand here as plain
 * strings, so a renamed one on either side makes a test fail.
 */
using System.Numerics;
using System.Xml.Linq;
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
        TelephoneSystem.CallPackage = (method, arguments) =>
        {
            // Answered before the recording, so this call is missing from the list. Its answer
            // comes back as the first argument of the notes and messages: "now".
            if (method == "currentActivity")
                return "now";
            calls.Add($"{method}({string.Join(", ", arguments)})");
            return method switch
            {
                "getOsVersion" => 33,
                "isAppInstalled" => true,
                _ => null,
            };
        };

        // The tuple is evaluated from left to right, which puts "getOsVersion()" before
        // "getTimeZone()" in the list. The time zone gets null from the hook and has to come out
        // as an empty text.
        Assert.Equal((33, ""), (TelephoneSystem.Version, TelephoneSystem.TimeZone));
        Assert.True(TelephoneSystem.IsInstalled("com.x"));
        TelephoneSystem.ShowNote("Hi");
        TelephoneSystem.ShowMessage("t", "m", "yes");
        // The number of button texts chooses the package's method: one goes to the single popup,
        // three to the triple one.
        TelephoneSystem.ShowMessage("t", "m", "yes", "no", "later");
        Assert.Equal(
            [
                "getOsVersion()",
                "getTimeZone()",
                "isAppInstalled(com.x)",
                "showToast(now, Hi, 2, 0)",
                "showSingleButtonNativePopup(now, t, m, yes, True)",
                "showTripleButtonNativePopup(now, t, m, yes, no, later, True)",
            ],
            calls
        );
    }

    [Fact]
    public void A_button_of_the_package_recommends_the_games_page()
    {
        List<string> calls = [];
        TelephoneSystem.CallPackage = (method, arguments) =>
        {
            // The first argument is dropped from the record, whatever it is, so the expected lines
            // begin with the second.
            if (method != "currentActivity")
                calls.Add($"{method}({string.Join(", ", arguments.Skip(1))})");
            // True for "liked" alone, which is what makes `IsPressed` true below.
            return method == "liked";
        };
        // In the record 20 is the Y of the place, 2 the text and 3 the size. The X of 10 does not
        // show up there.
        new RecommendButton("https://page") { Text = 2, Size = 3 }.Show(new Vector2(10, 20));
        Assert.True(RecommendButton.IsPressed);
        RecommendButton.Hide();
        Assert.Equal(
            [
                "initialize(https://page, False)",
                "onCreated()",
                "onStarted()",
                "onResumed()",
                "GooglePlusOneButtonShown(20, 2, 3)",
                "liked()",
                "onStopped()",
                "removePlus()",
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
        // This key marks a player who has begun before. Without it, the stored 2 lives are
        // replaced by 5.
        if (!isNew)
            Settings.SetInt("isFBGameStart", 1);
        const int storedLives = 2,
            livesOfNewPlayer = 5;
        Settings.SetInt("livesCount", storedLives);
        var page = new SceneObject("page").Add<BrowserPage>();

        // The page covers the game while somebody uses another one.
        var pause = page.PauseCover = new SceneObject("pause");
        page.Lost_Focus();
        Assert.True(pause.ActiveSelf);
        page.Get_FocusBack();
        Assert.False(pause.ActiveSelf);

        page.localStorageAllStore();
        Assert.Equal(isNew ? livesOfNewPlayer : storedLives, Settings.GetInt("livesCount"));

        // A second call changes nothing.
        Until(() => MapScreen.Instance != null, 3);
        // The null check below is needed: if no map had appeared, two nulls would count as the
        // same map.
        var map = MapScreen.Instance;
        page.localStorageAllStore();
        Stage.Run(0.1f);
        Assert.True(map != null && MapScreen.Instance == map);
    }

    /// <summary>This edition reads none of them. Yet a player may go on with another one, or come back to it.</summary>
    [Fact]
    public void Players_files_have_what_only_other_editions_read()
    {
        // The keys are written along the way, by the map, the rating and a level that is won, so
        // these steps have to come before the check.
        OpenMap(level: 6);
        Settings.SetInt("SessionCount", 3);
        RatingManager.NoteRated();
        StartLevel();
        Win(stars: 3, score: 9000);
        string[] keys =
        [
            "FBLoginScreenValue",
            "ClickedWistarelLifeController",
            "ClickedSornvaleLifeController",
            "ShopScreenType",
            "FirstLaunchLevelPlay",
            "StoryStep1Completed",
            "League_Firstlaunch",
            "RateusDisabledSession",
            "LeaderBoard_Days",
            "Episode_1_Sp_Retry_Count",
            "GP_SpotAd_Samsung",
        ];
        // Fails as soon as one key is missing. Only its presence counts, not its value.
        Assert.DoesNotContain(keys, key => !Settings.Has(key));
    }

    [Fact]
    public void A_notice_is_written_as_its_system_wants_it()
    {
        // In the text of an element "<" and "&" must be escaped, while quotation marks may stay.
        // The expected line has no breaks because formatting is turned off.
        var notice = new StoreNotice("Lives", "5 < 6 & \"full\"", Data: "lives=5", Picture: "heart.png");
        Assert.Equal(
            """<toast launch="lives=5"><visual><binding template="ToastGeneric"><text>Lives</text><text>5 &lt; 6 &amp; "full"</text><image placement="hero" src="ms-appx:///Assets/heart.png" /></binding></visual></toast>""",
            notice.ToXml().ToString(SaveOptions.DisableFormatting)
        );
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 30)]
    public void An_element_has_a_place_of_its_own_in_a_fixed_window(bool hasPaidForNoAds, float expected)
    {
        // Has to be stored before `Apply`, which then picks 30 instead of 10.
        if (hasPaidForNoAds)
            Settings.SetInt(AdRemoval.Key, 1);
        var element = new SceneObject("element");
        element.AddRect();
        var place = element.Add<WideDesktopPlace>();
        place.Position = new Vector2(10, 0);
        place.PositionWithoutAds = new Vector2(30, 0);
        place.Apply();
        Assert.Equal(expected, element.AnchoredPosition.X);
    }

    [Fact]
    public void An_element_shows_something_else_in_a_fixed_window()
    {
        // The value is thrown away and only the access counts. It comes before `Apply` turns the
        // text's id into words.
        _ = LocaleManager.Instance;
        var element = new SceneObject("element");
        var text = element.Add<TextView>();
        var look = element.Add<WideDesktopLook>();
        look.TextId = "txt_scrumptious";
        look.Apply();
        Assert.Equal(("Scrumptious!", true), (text.Text, element.ActiveSelf));

        look.IsHidden = true;
        look.Apply();
        Assert.False(element.ActiveSelf);
    }

    /// <summary>
    /// The need arrives as text. 10 and 15 release memory once, 5 and 80 do not, so a larger number
    /// alone does not decide.
    /// </summary>
    [Theory]
    [InlineData("5", 0)]
    [InlineData("10", 1)]
    [InlineData("15", 1)]
    [InlineData("80", 0)]
    public void A_telephone_gets_memory_back_when_it_is_short(string need, int releases)
    {
        var count = 0;
        SpareMemory.GiveBack = () => count++;
        new SceneObject("signals").Add<TelephoneSignals>().OnTrimMemory(need);
        Assert.Equal(releases, count);
    }

    /// <summary>The button for gifts is there only while their event runs.</summary>
    [Fact]
    public void Buttons_of_the_start_make_room_for_another_login()
    {
        OpenMap(level: 5);
        var play = new SceneObject("play");
        var gifts = new SceneObject("gifts");
        play.AddRect();
        gifts.AddRect();
        var login = new SceneObject("login");
        login.SetActive(false);
        var room = login.Add<RoomForLogin>();
        (room.PlayButton, room.GiftEventButton) = (play, gifts);

        // Without the login the play button sits 32 lower (283) and the gifts 92 lower (200).
        // Running gifts lift the play button by 60, to 375, and leave their own button at 292.
        Assert.Equal((315, 292), HeightsWith(isLoginShown: true, secondsOfGifts: 0));
        Assert.Equal((283, 200), HeightsWith(isLoginShown: false, secondsOfGifts: 0));
        Assert.Equal((375, 292), HeightsWith(isLoginShown: true, secondsOfGifts: 60));

        (int Play, int Gifts) HeightsWith(bool isLoginShown, double secondsOfGifts)
        {
            // The clock is set first, because switching the login is what places the buttons:
            // their heights are read right after it, with no frame in between.
            LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(secondsOfGifts));
            login.SetActive(isLoginShown);
            return ((int)play.AnchoredPosition.Y, (int)gifts.AnchoredPosition.Y);
        }
    }

    [Fact]
    public void Each_level_has_a_tip_by_its_number()
    {
        var tips = LevelTips.Load();
        // A level without a tip gives null, not a number such as 0.
        Assert.Equal((1, null), (tips.TipOf(1), tips.TipOf(99999)));
    }
}
