using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

public sealed class StackTests : ScreenTests
{
    [Fact]
    public void Windows_are_made_and_stacked_and_full_screens_hide_the_one_below()
    {
        var map = Stack.PeekScreen()!;
        Assert.Equal("EpisodeScreen", Names);
        var topAsTold = new List<string>();
        ScreenStack.OnScreenChanged += (_, _) => topAsTold.Add(Stack.PeekScreenName());

        var first = Open("CommonPopup");
        var second = Open("CommonPopup");
        Assert.True(first != second && map.ActiveInTree && first.Parent == Canvas);
        Assert.Equal("EpisodeScreen CommonPopup CommonPopup", Names);
        Assert.True(Stack.IsScreenOpen("CommonPopup") && !Stack.IsScreenOpen("GamePlay"));

        Open("GamePlay");
        Assert.True(!second.ActiveSelf && first.ActiveSelf && map.ActiveSelf);
        // Opened again it keeps its place and hides nothing.
        Open("EpisodeScreen");
        Assert.Equal("EpisodeScreen CommonPopup CommonPopup GamePlay", Names);
        Assert.Equal(["+CommonPopup", "+CommonPopup", "+GamePlay", "+EpisodeScreen"], Told);
        // Made screens are told before they are pushed, ready ones after it.
        Assert.Equal(["EpisodeScreen", "CommonPopup", "GamePlay", "GamePlay"], topAsTold);
    }

    [Fact]
    public void Screens_that_have_ended_by_themselves_are_forgotten()
    {
        EngineObject.Destroy(Push("MainMenu"));
        Assert.Equal("EpisodeScreen", Stack.PeekScreenName());
        Assert.Equal("EpisodeScreen", Stack.PopScreen()!.Name);
        Assert.True(Stack.PopScreen() == null && Stack.PeekScreenName() == "");
        Stack.GoBack();
        Assert.False(InputController.IsInputEnabled);
    }

    [Theory]
    [InlineData("LevelComplete", "BoostScreen")]
    [InlineData("LevelFail", "")]
    [InlineData("LevelTournament_5_LevelFailed", "LevelTournament_5_Boost")]
    public void A_result_takes_the_level_with_it_and_shows_the_map(string result, string start)
    {
        if (start == "BoostScreen")
            Open(start);
        else if (start.Length > 0)
            Push(start, rules => rules.GoesWithLevel = true);
        var below = Stack.PeekScreen()!;
        Stack.HideMap();
        var board = Open("GamePlay");
        var shown = result.StartsWith("LevelT") ? Push(result, rules => rules.EndsLevel = true) : Open(result);
        Stack.GoBack();
        Assert.Equal("EpisodeScreen", Names);
        Assert.True(!board.ActiveSelf && Stack.PeekScreen()!.ActiveInTree && (start == "" || !below.ActiveSelf));
        Assert.True(shown == null || !shown.ActiveSelf);
        Stage.Run(0.9f);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(0.2f);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void Whoever_gives_up_leaves_all_that_lies_over_the_board()
    {
        Open("BoostScreen");
        Stack.HideMap();
        var board = Open("GamePlay");
        var help = Open("HowToPlay");
        Push("question", rules => rules.EndsLevel = true);
        Stack.GoBack();
        Assert.Equal("EpisodeScreen", Names);
        Assert.True(Stack.PeekScreen()!.ActiveInTree && !board.ActiveSelf && help == null);
    }

    [Fact]
    public void Back_key_asks_on_the_map_and_leaves_the_board_alone()
    {
        PressBack();
        Assert.Equal("EpisodeScreen QuitConfirm-Game", Names);
        // Too soon after the first one.
        PressBack();
        Assert.Equal("QuitConfirm-Game", Stack.PeekScreenName());
        Stage.Run(0.6f);
        PressBack();
        Assert.Equal("EpisodeScreen", Names);
        Stage.Run(0.6f);
        Assert.True(Canvas.Find("QuitConfirm-Game") == null);

        Open("GamePlay").Add<LevelScreen>();
        PressBack();
        Assert.Equal("EpisodeScreen GamePlay", Names);
    }

    [Fact]
    public void Some_windows_have_their_own_answer_or_company()
    {
        var reward = Push("coinCollectAnimation-1");
        reward.Add<Stubborn>();
        Stack.GoBack();
        Assert.Equal("coinCollectAnimation-1", Stack.PeekScreenName());
        reward.Require<Stubborn>().ClaimClicked = true;
        Stack.GoBack();
        Assert.Equal("EpisodeScreen", Names);

        Told.Clear();
        var (wheel, prize) = (Push("SpinScreen"), Push("Spin_Reward", rules => rules.TakesBelow = "SpinScreen"));
        Stack.GoBack();
        Assert.True(wheel == null && prize == null);
        Assert.Equal(["-Spin_Reward", "-SpinScreen"], Told);
    }

    [Fact]
    public void Leaving_the_levels_of_an_event_stays_on_the_map()
    {
        new SceneObject("profile").Add<UserProfile>();
        Stage.Run(0.5f);
        TournamentManager.Instance.Enter();
        TournamentManager.Instance.Activate(TournamentType.Level_5);
        Assert.NotEqual("", UserProfile.PlayedEventName);
        Stack.GoBack();
        Assert.False(TournamentManager.Instance.IsInTournament);
        Assert.Equal("EpisodeScreen", Names);
        Assert.True(GameUIController.Instance.LoadingScreen!.ActiveSelf);
    }

    [Fact]
    public void Later_windows_cover_earlier_ones_and_a_lost_connection_covers_all()
    {
        Stack.ShowMessage("txt_error", "msg_internet", false);
        var internet = Stack.PeekScreen()!;
        var (older, newer) = (Open("CommonPopup"), Open("CommonPopup"));
        new SceneObject("flight", Open("GamePlay")) { Layer = SceneLayers.Flight }.Add<SpriteView>();
        // The small sign of a look into the cloud lies over everything.
        Canvas.Require("Facebook-Sync").SetActive(false);
        // The one on top was hidden by the board.
        newer.SetActive(true);
        Stage.Run(0.5f);
        var list = new DrawList();
        list.Collect(Stage);
        var order = new List<string>();
        foreach (var item in list.Items)
        {
            var root = item.Visual.Object;
            while (root.Parent is { } above && above != Canvas)
                root = above;
            var name =
                root == internet ? "internet"
                : root == older ? "older"
                : root == newer ? "newer"
                : root.Name;
            if (order.Count == 0 || order[^1] != name)
                order.Add(name);
        }

        Assert.Equal(["EpisodeScreen", "GamePlay", "older", "newer", "internet"], order);
        Assert.Equal("Oh no!", internet.Require<CommonPopup>().TitleText!.Text);
    }

    private sealed class Stubborn : Component, IBackKeyHandler
    {
        public bool ClaimClicked;

        public bool OnBackButton() => ClaimClicked;
    }
}
