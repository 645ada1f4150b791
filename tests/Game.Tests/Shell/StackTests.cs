using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// The stack of open screens: which one is on top, what it hides, and what the back key closes with it.
/// </summary>
public sealed class StackTests : ScreenTest
{
    [Fact]
    public void Windows_are_made_and_stacked_and_full_screens_hide_the_one_below()
    {
        var map = Stack.PeekScreen()!;
        Assert.Equal("EpisodeScreen", Names);
        // The handler asks for the top while the event is being raised, which proves that the
        // stack is already up to date when listeners are told.
        var topWhenTold = new List<string>();
        ScreenEvents.OnScreenChanged += (_, _) => topWhenTold.Add(Stack.PeekScreenName());

        var first = Open("CommonPopup");
        var second = Open("CommonPopup");
        Assert.True(first != second);
        Assert.True(map.ActiveInTree);
        Assert.True(first.Parent == Canvas);
        Assert.Equal("EpisodeScreen CommonPopup CommonPopup", Names);
        Assert.True(Stack.IsScreenOpen("CommonPopup") && !Stack.IsScreenOpen("GamePlay"));

        Open("GamePlay");
        // A full screen switches off just the window directly below it; those further down keep
        // their own active state.
        Assert.True(!second.ActiveSelf && first.ActiveSelf && map.ActiveSelf);

        // The map is opened again: it keeps its place and hides nothing.
        Open("EpisodeScreen");
        Assert.Equal("EpisodeScreen CommonPopup CommonPopup GamePlay", Names);
        Assert.Equal(["+CommonPopup", "+CommonPopup", "+GamePlay", "+EpisodeScreen"], ScreenChanges);
        // The map has kept its place below the level.
        Assert.Equal(["CommonPopup", "CommonPopup", "GamePlay", "GamePlay"], topWhenTold);
    }

    [Fact]
    public void Screens_that_have_ended_by_themselves_are_forgotten()
    {
        // The window is destroyed behind the stack's back, so the stack must skip the dead entry
        // when it looks for the top.
        EngineObject.Destroy(Push("MainMenu"));
        Assert.Equal("EpisodeScreen", Stack.PeekScreenName());
        Assert.Equal("EpisodeScreen", Stack.PopScreen()!.Name);
        Assert.True(Stack.PopScreen() == null);
        Assert.Equal("", Stack.PeekScreenName());
        // The stack is empty by now, and a close request must get through that without throwing.
        Stack.RequestCloseTop();
        Assert.False(InputController.IsInputEnabled);
    }

    /// <param name="before">The window from which the level was begun; null if it has closed already.</param>
    /// <param name="result">The window after the level.</param>
    /// <param name="isInEvent">They are windows of an event, for which this scene has no stand-ins.</param>
    [Theory]
    [InlineData("BoostScreen", "LevelComplete", false)]
    [InlineData(null, "LevelFail", false)]
    [InlineData("LevelTournament_5_Boost", "LevelTournament_5_LevelFailed", true)]
    public void A_result_takes_the_level_with_it_and_shows_the_map(string? before, string result, bool isInEvent)
    {
        var windowBefore = before is null ? null : OpenWindow(before, rules => rules.ClosesWithLevel = true);
        Stack.HideMap();
        var board = Open("GamePlay");
        var resultWindow = OpenWindow(result, rules => rules.EndsLevel = true);

        // One request clears three layers: the result ends the level, the board goes with it, and
        // so does the window marked ClosesWithLevel.
        Stack.RequestCloseTop();
        Assert.Equal("EpisodeScreen", Names);
        Assert.False(board.ActiveSelf);
        Assert.True(Stack.PeekScreen()!.ActiveInTree);
        Assert.False(IsShown(windowBefore));
        Assert.False(IsShown(resultWindow));

        // The map opens the input when it has done all for a player who comes back.
        Stage.Run(0.9f);
        // Input is still off after 0.9 s and on after 1.1 s, so the delay lies between the two.
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(0.2f);
        Assert.True(InputController.IsInputEnabled);

        SceneObject OpenWindow(string name, Action<WindowRules> setRules) =>
            isInEvent ? Push(name, setRules) : Open(name);

        // A closed window may be destroyed, and then equals null, or merely be switched off; both
        // count as not shown.
        static bool IsShown(SceneObject? window) => window != null && window.ActiveSelf;
    }

    [Fact]
    public void Whoever_gives_up_leaves_all_that_lies_over_the_board()
    {
        Open("BoostScreen");
        Stack.HideMap();
        var board = Open("GamePlay");
        var help = Open("HowToPlay");
        // The question ends the level from above the help window, which has to go too although
        // this test gives it no rule for that.
        Push("question", rules => rules.EndsLevel = true);
        Stack.RequestCloseTop();
        Assert.Equal("EpisodeScreen", Names);
        Assert.True(Stack.PeekScreen()!.ActiveInTree);
        Assert.False(board.ActiveSelf);
        Assert.True(help == null);
    }

    [Fact]
    public void Back_key_asks_on_the_map_and_leaves_the_board_alone()
    {
        PressBack();
        Assert.Equal("EpisodeScreen QuitConfirm-Game", Names);

        // The second press comes too soon after the first one.
        PressBack();
        Assert.Equal("QuitConfirm-Game", Stack.PeekScreenName());

        // The refused press came one step after the first; 0.6 s is long enough for the next one
        // to count.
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
    public void Some_windows_answer_the_back_key_themselves_or_take_the_one_below_along()
    {
        var reward = Push("coinCollectAnimation-1");
        reward.Add<Stubborn>();
        Stack.RequestCloseTop();
        Assert.Equal("coinCollectAnimation-1", Stack.PeekScreenName());
        // While the handler returns false the window stays on top; true lets the same request
        // close it.
        reward.Require<Stubborn>().ClaimClicked = true;
        Stack.RequestCloseTop();
        Assert.Equal("EpisodeScreen", Names);

        ScreenChanges.Clear();
        var wheel = Push("SpinScreen");
        var prize = Push("Spin_Reward", rules => rules.CompanionWindow = "SpinScreen");
        Stack.RequestCloseTop();
        Assert.True(wheel == null && prize == null);
        // The companion is found by its name and closes after the window that names it.
        Assert.Equal(["-Spin_Reward", "-SpinScreen"], ScreenChanges);
    }

    [Fact]
    public void Leaving_the_levels_of_an_event_stays_on_the_map()
    {
        new SceneObject("profile").Add<UserProfile>();
        Stage.Run(0.5f);
        TimedEvents.Instance.EnterTournament();
        TimedEvents.Instance.Activate(TimedEventKind.Level_5);
        // Makes sure that an event is really being played, or the close request below would prove
        // nothing.
        Assert.NotEqual("", UserProfile.PlayedEventName);
        Stack.RequestCloseTop();
        Assert.False(TimedEvents.Instance.IsInTournament);
        Assert.Equal("EpisodeScreen", Names);
        Assert.True(GameUIController.Instance.LoadingScreen!.ActiveSelf);
    }

    [Fact]
    public void Later_windows_cover_earlier_ones_and_a_lost_connection_covers_all()
    {
        Stack.ShowMessage("txt_error", "msg_internet");
        var internet = Stack.PeekScreen()!;
        var older = Open("CommonPopup");
        var newer = Open("CommonPopup");
        // The board is opened last and has a part on the flight layer, yet it must be drawn as one
        // block beneath the popups.
        new SceneObject("flight", Open("GamePlay")) { Layer = SceneLayers.Flight }.Add<SpriteView>();
        // The small sign that the game asks the cloud lies over everything.
        Canvas.Require("Facebook-Sync").SetActive(false);
        // The board has hidden the newer one.
        newer.SetActive(true);
        Stage.Run(0.5f);

        // The windows in the order in which their pictures are drawn.
        var list = new DrawList();
        list.Collect(Stage);
        var order = new List<string>();
        foreach (var item in list.Items)
        {
            var name = NameOf(WindowOf(item.Visual.Object));
            // Only neighbours are merged, so a window whose pictures were interleaved with
            // another's would be listed twice and fail the comparison.
            if (order.Count == 0 || order[^1] != name)
                order.Add(name);
        }

        Assert.Equal(["EpisodeScreen", "GamePlay", "older", "newer", "internet"], order);
        Assert.Equal(Words.Of("txt_error"), internet.Require<CommonPopup>().TitleText!.Text);

        static SceneObject WindowOf(SceneObject part)
        {
            // Climbs until the parent is the canvas, which turns any nested picture into the
            // window that holds it.
            while (part.Parent is { } above && above != Canvas)
                part = above;
            return part;
        }

        string NameOf(SceneObject window)
        {
            if (window == internet)
                return "internet";
            // Both popups have the same name, so they can be told apart only by reference.
            if (window == older)
                return "older";
            return window == newer ? "newer" : window.Name;
        }
    }

    private sealed class Stubborn : Component, ICloseHandler
    {
        /// <summary>
        /// False until a test sets it, so the window at first refuses to close.
        /// </summary>
        public bool ClaimClicked;

        public bool OnCloseRequested() => ClaimClicked;
    }
}
