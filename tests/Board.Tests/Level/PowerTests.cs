using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>What the player pays for is seen on the board, and what was not used is not lost.</summary>
public sealed class PowerTests : StageTest
{
    private static GamePlayUI Screen => GamePlayUI.instance!;

    private static GamePlay Board => GamePlay.instance!;

    private static UserProfile Profile => UserProfile.instance;

    private void Play(int level, List<PowerDetails>? boosts = null, List<PowerDetails>? crown = null) =>
        Play(level.ToString(System.Globalization.CultureInfo.InvariantCulture), boosts, crown);

    private void Play(string level, List<PowerDetails>? boosts = null, List<PowerDetails>? crown = null)
    {
        Online.Switches.NoClips = true;
        GameStart.OpenLevel(level.EndsWith(".xml", StringComparison.Ordinal) ? Path.Combine(SampleLevelTests.Folder, level) : level);
        while (GamePlayUI.instance == null || GameProcess.instance == null) Stage.Step();
        Constants.showHelp = false;
        GameProcess.instance.powerDetails.AddRange(boosts ?? []);
        GameProcess.instance.TrophyPowerDetails.AddRange(crown ?? []);
        Stage.Run(9);
        for (var wait = 0; wait < 100 && !Screen.TakesTouches; wait++) Stage.Run(0.2f);
    }

    private void Tap(int power)
    {
        Screen.OnPowerSelected(Screen.ButtonOf(power)!.Require<Button>());
        Stage.Run(0.7f);
    }

    private static string Shown(int power) => Screen.ButtonOf(power)!.Require("power-count-bg/count").Require<TextView>().Text;

    private static bool CanBePutBack(int power) => Screen.ButtonOf(power)!.Require("put-back").ActiveInTree;

    private static int Count(int kind) => Board.Grid.Count(cell => GamePlay.HoldsKind(cell, kind));

    [Fact]
    public void A_power_leaves_the_stock_when_it_is_used_and_costs_no_move()
    {
        Play(10);
        var (stock, moves) = (Profile.GetPowerCount(PowerIds.Hammer), Screen.moveCount);
        Tap(PowerIds.Hammer);
        Assert.Equal((PowerIds.Hammer, stock, $"{stock - 1}"), (GamePlay.instance!.PowerUse.ArmedPower, Profile.GetPowerCount(PowerIds.Hammer), Shown(PowerIds.Hammer)));
        Tap(PowerIds.Bomb);
        Assert.Equal((PowerIds.Hammer, true, false), (GamePlay.instance!.PowerUse.ArmedPower, CanBePutBack(PowerIds.Hammer), CanBePutBack(PowerIds.Bomb)));
        Screen.OnFreePowerButtonPressed(Screen.freePowerButton!.Require<Button>());
        Tap(PowerIds.Hammer);
        Assert.Equal((0, $"{stock}", false), (GamePlay.instance!.PowerUse.ArmedPower, Shown(PowerIds.Hammer), Screen.isPowerInUse));

        Tap(PowerIds.Hammer);
        GamePlay.instance!.PowerUse.UseArmedPower(Board.Grid.GetNormalBlocks()[5]);
        Assert.Equal(stock - 1, Profile.GetPowerCount(PowerIds.Hammer));
        Assert.False(CanBePutBack(PowerIds.Hammer));
        Stage.Run(0.6f);
        Assert.False(Screen.HelpForInGamePower!.ActiveSelf, "The card still hides what the level asks for");
        Stage.Run(8);
        Assert.Equal((moves, true, false), (Screen.moveCount, Screen.TakesTouches, Screen.isPowerInUse));
    }

    /// <summary>Jelly is what most players aim at. The second level also has papers over three cells, and jelly that nothing lies on.</summary>
    [Theory]
    [InlineData(10, PowerIds.Hammer)]
    [InlineData(1067, PowerIds.Hammer)]
    [InlineData(1067, PowerIds.RocketBox)]
    public void Jelly_stands_above_the_darkness_only_while_the_player_aims(int level, int power)
    {
        Play(level);
        var jelly = Board.Grid.Where(cell => cell._BlockType is >= CellCode.StrongJelly and <= CellCode.VacantJelly).Select(cell => cell._Block.Require("root/Jelly_Inner")).ToList();
        Assert.NotEmpty(jelly);
        Settings.SetInt(PowerStatus.Key(power), 1);
        for (var time = 0; time < 2; time++)
        {
            Tap(power);
            Assert.All(jelly, one => Assert.Equal(GamePlay.AboveDarkness, one.Layer));
            Tap(power);
            Assert.DoesNotContain(Board.Object.SelfAndBelow(), part => part.Layer == GamePlay.AboveDarkness);
        }
    }

    /// <summary>The clock runs out, or what was still flying meets the last goal.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_power_that_is_armed_when_the_level_ends_is_put_back(bool isWon)
    {
        Play(10);
        var stock = Profile.GetPowerCount(PowerIds.Hammer);
        Tap(PowerIds.Hammer);
        Assert.True(CanBePutBack(PowerIds.Hammer) && Board.Aim.BlackBgDynamic != null);
        if (isWon)
        {
            Board.Set("objectives", "");
            Board.StartRoutine(Board.CloseIfWon());
        }
        else
        {
            Board.Set("mode", LevelClock.TimeMode);
            Board.Set("timeCounter", 1);
            Board.LevelClock.startTimer();
        }

        Stage.Run(2.5f);
        Assert.Equal((isWon, !isWon), (Board.askedOnce, GameProcess.instance!.levelResultCalled));
        Assert.DoesNotContain((string[])["Image-rays", "put-back"], part => Screen.ButtonOf(PowerIds.Hammer)!.Require(part).ActiveSelf);
        Assert.Equal((0, stock, true), (GamePlay.instance!.PowerUse.ArmedPower, Profile.GetPowerCount(PowerIds.Hammer), Board.Aim.BlackBgDynamic == null));
        Assert.False(InputController.canInput);
    }

    /// <summary>The screen, with its bar and its head, is also that of the next level.</summary>
    [Fact]
    public void A_level_that_is_left_with_an_armed_power_leaves_nothing_lit()
    {
        Play(10);
        var (button, bar) = (Screen.ButtonOf(PowerIds.Hammer)!, Screen.PowerPanelBottom!);
        var layer = button.Layer;
        Tap(PowerIds.Hammer);
        Assert.NotEqual(layer, button.Layer);
        StackManager.instance.LeaveLevel();
        Stage.Run(1);
        Assert.DoesNotContain((string[])["Image-rays", "Image-dots", "put-back"], part => button.Require(part).ActiveSelf);
        Assert.All(bar.SelfAndBelow(), part => Assert.Equal(layer, part.Layer));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_finger_that_rests_while_the_device_is_turned_or_the_game_is_left_uses_no_power(bool isTurned)
    {
        Play(10);
        Tap(PowerIds.Hammer);
        var (place, input) = (Board.Grid.GetNormalBlocks()[5]._Block.Position, Stage.Service<InputService>());
        var pixel = Stage.View.ToPixel(new System.Numerics.Vector2(place.X, place.Y));
        input.Press(1, pixel);
        Stage.Step();
        if (isTurned)
        {
            Stage.View.Resize(1136, 640);
            Stage.Run(0.5f);
            input.Release(1, Stage.View.Pixels / 2);
        }
        else
        {
            Stage.SetFocus(false);
            Stage.SetFocus(true);
        }

        Stage.Run(0.5f);
        Assert.Equal(PowerIds.Hammer, GamePlay.instance!.PowerUse.ArmedPower);
    }

    [Fact]
    public void After_a_power_the_first_open_moment_takes_a_swap()
    {
        Play(10);
        Tap(PowerIds.Hammer);
        GamePlay.instance!.PowerUse.UseArmedPower(Board.Grid.GetNormalBlocks()[5]);
        Stage.Run(0.1f);
        for (var wait = 0; wait < 1000 && !InputController.canInput; wait++) Stage.Step();
        Stage.Step();
        Assert.True(Screen.TakesTouches && !Screen.isPowerInUse);
    }

    [Fact]
    public void The_hint_at_a_power_ends_with_the_level()
    {
        Play(10);
        Screen.moveCount = 11;
        Screen.updateMovesCountText(false);
        Stage.Run(1);
        // A move more, and it is gone again.
        Screen.updateMovesCountText(false);
        Stage.Run(2.5f);
        Assert.Equal(1, Shining());
        // The closing sequence keeps the powers shut.
        Screen.isPowerInUse = Board.gameComplete = true;
        Stage.Run(4);
        Assert.Equal(0, Shining());

        static int Shining() => Screen.powerId.Count(id => Screen.ButtonOf(id)!.Require("Image-rays").ActiveSelf);
    }

    /// <summary>The goal of a power has been met, and the level goes on.</summary>
    [Theory]
    [InlineData("trays.xml", PowerIds.FillTray, Objective.Tray)]
    [InlineData("boss.xml", PowerIds.Rocket, Objective.BossHealth)]
    [InlineData("flowers.xml", PowerIds.CookieKid, Objective.SpecialObjects)]
    public void A_power_that_nothing_is_left_for_is_neither_hinted_at_nor_brought_by_a_clip(string level, int power, int goal)
    {
        Settings.SetInt(PowerStatus.Key(power), 1);
        Play(level);
        UserProfile.SetLastUnlokedLevel(10);
        GetClip();
        Screen.OnPowerComboHelpButtonPressed(Screen.PowerComboHelpContainer!.Require("Content/btn-ok").Require<Button>());
        Stage.Run(1);
        foreach (var id in Screen.powerId) Profile.SetPowerCount(id, id == power ? 1 : 0);
        Screen.moveCount = 11;
        Screen.updateMovesCountText(false);
        Stage.Run(2.5f);
        Assert.True(Shines());
        Board.Goals.Ask(Objective.Jelly);
        Board.Goals.Meet(goal);
        if (power == PowerIds.FillTray)
            foreach (var tray in GamePlay.instance!.PowerUse.CellsFor(power, false)) Board.Trays.flowerContainer.Remove(tray._Block);
        for (var time = 0; time < 60; time++)
        {
            Stage.Run(0.5f);
            Assert.False(time > 10 && Shines());
        }

        Tap(power);
        Assert.Equal((0, 1), (GamePlay.instance!.PowerUse.ArmedPower, Profile.GetPowerCount(power)));
        // The two strikes that come with moves are bombs now.
        Screen.updateMovesCountText(false);
        Assert.True(Screen.PowerComboButton!.Require("powers/p-1").ActiveSelf);
        var score = Board.Score.Points;
        Screen.OnPowerComboButtonClicked(Screen.PowerComboButton.Require<Button>());
        Stage.Run(20);
        Assert.True(Board.Score.Points > score);

        bool Shines() => Screen.ButtonOf(power)!.Require("Image-rays").ActiveSelf;
    }

    /// <summary>Brighter than what the player can hit, it would be tapped in vain.</summary>
    [Theory]
    [InlineData(PowerIds.Hammer, 0.35f)]
    [InlineData(PowerIds.Bomb, 1)]
    public void Bare_jelly_is_faint_while_a_power_waits_that_refuses_it(int power, float seen)
    {
        Settings.SetInt($"Power_{power}_Status", 1);
        Play(204);
        var jelly = Board.Grid.First(cell => CellCode.IsVacant(cell._BlockType))._Block.Require("root");
        Tap(power);
        Assert.Equal(seen, Alpha(), 0.001f);
        Tap(power);
        Assert.Equal(1, Alpha(), 0.001f);

        float Alpha() => jelly.Get<GroupAlpha>()?.Alpha ?? 1;
    }

    [Fact]
    public void The_watering_can_is_kept_when_no_flower_is_wanted_any_more()
    {
        Play("flowers.xml");
        Board.Goals.Meet(Objective.SpecialObjects);
        Tap(PowerIds.CookieKid);
        Assert.Equal(0, GamePlay.instance!.PowerUse.ArmedPower);
    }

    [Fact]
    public void Against_the_clock_moves_of_clips_and_boosts_are_seconds()
    {
        Play(21);
        Assert.Equal(5, Profile.ComboPowerRewardedMoves);
        Assert.Equal("+15 s", GamePlayUI.TextOfMoves(Profile.ComboPowerRewardedMoves));
        Assert.True(LevelPreview.Read() is { IsTimed: true });
        UserProfile.SetLastUnlokedLevel(21);
        GetClip();
        Assert.StartsWith("More time", Screen.PowerComboHelpContainer!.Require("Content/box/img-banner/txt").Require<TextView>().Text, StringComparison.Ordinal);
    }

    [Fact]
    public void With_none_left_a_power_is_sold_once_a_press()
    {
        Play(10);
        Profile.SetPowerCount(PowerIds.Hammer, 0);
        UserProfile.AddCurrency(100);
        var coins = UserProfile.CurrencyBalance;
        Tap(PowerIds.Hammer);
        Stage.Run(1);
        Assert.Equal(PowerPurchase_Gameplay.ScreenName, StackManager.instance.PeekScreenName());
        var window = StackManager.instance.PeekScreen()!;
        var offer = window.Require<PowerPurchase_Gameplay>();
        Assert.Equal($"{coins}", Purse());
        var buy = offer.PowerContainer!.Require("layer-1/btn-buy").Require<Button>();
        offer.OnBuyButtonClick(buy);
        offer.OnBuyButtonClick(buy);
        Assert.Equal((3, coins - 30, $"{coins - 30}"), (Profile.GetPowerCount(PowerIds.Hammer), UserProfile.CurrencyBalance, Purse()));
        Stage.Run(3);
        Assert.True(Screen.TakesTouches);
        Assert.Equal("3", Shown(PowerIds.Hammer));

        string Purse() => window.Require("Purse/value").Require<TextView>().Text;
    }

    [Fact]
    public void A_level_that_ends_below_an_open_window_waits_with_its_result()
    {
        Play(10);
        Profile.SetPowerCount(PowerIds.Hammer, 0);
        Tap(PowerIds.Hammer);
        Stage.Run(1);
        Board.gameOver = true;
        Stage.Run(5);
        Assert.Equal(PowerPurchase_Gameplay.ScreenName, StackManager.instance.PeekScreenName());
        StackManager.instance.PeekScreen()!.Require<PowerPurchase_Gameplay>().OnClose();
        Stage.Run(8);
        Assert.StartsWith("Rescue", StackManager.instance.PeekScreenName(), StringComparison.Ordinal);
        Assert.DoesNotContain(StackManager.instance.GameWindowStack, window => window.Name == PowerPurchase_Gameplay.ScreenName);
    }

    [Fact]
    public void Boosts_and_a_crown_stand_on_the_board_before_the_first_move()
    {
        List<PowerDetails> boosts = [.. new[] { PowerIds.Rainbow, PowerIds.PlusThreeMoves, PowerIds.RocketPop, PowerIds.BombPlusStripe }
            .Select(id => new PowerDetails(id, 2, false, 0, true, id == PowerIds.Rainbow, id == PowerIds.Rainbow ? 1 : 0, false))];
        Play(10, boosts, [new((int)GameRewardType.Bomb, 0, false, 0, false, true, 1, false), new((int)GameRewardType.FiveMove, 0, false, 0, false, true, 1, false)]);
        Assert.Equal((2, 2, 1), (Count(ObjectKind.ColourBomb), Count(ObjectKind.Wrapper), Count(ObjectKind.StripeUp)));
        const int bought = 3 + 5;
        Assert.Equal((int)XElement.Load(ContentFolder.At("levels/Level-10.xml")).Element("NoOfMoves")! + bought, Screen.moveCount);
        // Without a boss the rocket is kept.
        Assert.Equal([1, 1, 2, 1], boosts.Select(boost => Profile.GetPowerCount(boost.power_id)));
        Assert.DoesNotContain(boosts, boost => boost.isUsed || boost.isGetFreePower);
        var record = Profile.GetLevelData(UserProfile.LastUnlokedLevel, "")!;
        Assert.Equal((4, "1_2"), (record.TotalUsedBoostPower, record.RainbowPower));
    }

    [Fact]
    public void Each_boost_is_seen_before_the_next_one_leaves_the_stock()
    {
        Play(10);
        int[] ids = [PowerIds.Rainbow, PowerIds.PlusThreeMoves];
        GameProcess.instance!.powerDetails.AddRange(ids.Select(id => new PowerDetails(id, 2, false, 0, true, false, 0, false)));
        var stock = Profile.GetPowerCount(PowerIds.PlusThreeMoves);
        Board.StartRoutine(Board.Boosts.PlaceSelectedBoostPowers());
        for (var wait = 0; wait < 300 && Count(ObjectKind.ColourBomb) == 0; wait++) Stage.Step();
        Stage.Run(0.4f);
        Assert.Equal((1, stock), (Count(ObjectKind.ColourBomb), Profile.GetPowerCount(PowerIds.PlusThreeMoves)));
        Stage.Run(0.3f);
        Assert.Equal(stock - 1, Profile.GetPowerCount(PowerIds.PlusThreeMoves));
    }

    [Fact]
    public void No_power_can_be_armed_while_extra_moves_hang_over_the_board()
    {
        Play(10);
        Screen.StartRoutine(Screen.StartMovesAddAnimation(3));
        Stage.Run(0.5f);
        Tap(PowerIds.Hammer);
        Assert.Equal(0, GamePlay.instance!.PowerUse.ArmedPower);
        Stage.Run(1);
        Tap(PowerIds.Hammer);
        Assert.Equal(PowerIds.Hammer, GamePlay.instance!.PowerUse.ArmedPower);
    }

    [Fact]
    public void Offers_leave_with_the_last_goal_and_stay_away()
    {
        Play(10);
        List<SceneObject> offers = [Screen.freeMovesButton!, Screen.freePowerButton!, Screen.PowerComboButton!];
        offers.ForEach(offer => offer.SetActive(true));
        Board.CloseBoardForWin(lockOrientation: false);
        Screen.EnableGiftVideoButton();
        Assert.DoesNotContain(offers, offer => offer.ActiveSelf);
    }

    [Theory]
    [InlineData(712)]
    [InlineData(2087)]
    public void Bomb_and_stripe_can_be_swapped_or_stay_in_the_stock(int level)
    {
        List<PowerDetails> boosts = [new(PowerIds.BombPlusStripe, 2, false, 0, true, false, 0, false)];
        Play(level, boosts);
        var (bomb, stripe) = (Only(ObjectKind.Wrapper), Only(ObjectKind.StripeUp));
        Assert.Contains(stripe, bomb._AdjacentBlocks);
        Assert.Null(Board.Sticks.FindStick(bomb, stripe));
        Assert.Equal(1, Profile.GetPowerCount(PowerIds.BombPlusStripe));

        // Only the two at a stick are left: the boost waits for others.
        var stick = Board.Sticks.All[0];
        foreach (var cell in Board.Grid.GetNormalBlocks().Where(cell => cell != stick._FirstBlock && cell != stick._SecondBlock))
            cell._Candy!.SetKind(ObjectKind.Licorice);
        foreach (var cell in (BlockManager[])[stick._FirstBlock, stick._SecondBlock]) cell._Candy!.SetKind(ObjectKind.Candy);
        boosts[0].isUsed = true;
        Board.StartRoutine(Board.Boosts.PlaceSelectedBoostPowers());
        Stage.Run(3);
        Assert.Equal((1, true, true), (Profile.GetPowerCount(PowerIds.BombPlusStripe), boosts[0].isUsed, Board.Boosts.shouldCallBoostPowers));
        Assert.True(Screen.TakesTouches);

        static BlockManager Only(int kind) => Board.Grid.Single(cell => GamePlay.HoldsKind(cell, kind));
    }

    [Fact]
    public void Colours_that_hurt_the_boss_swell_also_where_boosts_come_first()
    {
        Play("boss.xml", [new(PowerIds.Rainbow, 2, false, 0, true, true, 1, false)]);
        var rows = Screen.BossObjectiveContainer!.Children.Where(row => row.ActiveSelf).ToList();
        var largest = 0f;
        for (var end = Stage.Time + 12; Stage.Time < end; Stage.Step()) largest = Math.Max(largest, rows.Max(row => row.LocalScale.X));
        Assert.True(largest > 1.2f);
    }

    [Fact]
    public void A_clip_brings_the_moves_on_its_button_also_if_a_lower_offer_was_missed()
    {
        Play(10);
        FirebaseController.Instance.remoteConfig.power_combo_available = 0;
        Online.Switches.ClipEnds = Pelloria.Platform.AdEnd.Earned;
        GetClip();
        PassMoves(10);
        Online.Switches.Offline = true;
        PassMoves(5);
        Online.Switches.Offline = false;
        Assert.Equal("+5", Screen.freeMovesButton!.Require("Bg/Text").Require<TextView>().Text);
        var moves = Screen.moveCount;
        Screen.OnFreeMovesButtonPressed(Screen.freeMovesButton.Require<Button>());
        Stage.Run(8);
        Assert.Equal(moves + 5, Screen.moveCount);

        static void PassMoves(int left)
        {
            Screen.moveCount = left + 1;
            Screen.updateMovesCountText(false);
        }
    }

    private void GetClip()
    {
        Online.Switches.NoClips = false;
        AdMobController.Instance.Init();
        Stage.Run(5);
        AdMobController.Instance.LoadRewardedAds();
        Stage.Run(5);
    }

    [Fact]
    public void The_first_combo_is_explained_and_free_and_brings_moves_and_two_strikes()
    {
        Play(10);
        UserProfile.SetLastUnlokedLevel(10);
        var button = Screen.PowerComboButton!;
        Assert.False(button.ActiveSelf);
        // The offer comes with the clip.
        GetClip();
        Assert.True(button.ActiveSelf && Screen.PowerComboHelpContainer!.ActiveSelf && !Screen.TakesTouches);
        var moves = Screen.moveCount;
        Screen.OnPowerComboButtonClicked(button.Require<Button>());
        Stage.Run(1);
        Assert.False(Screen.TakesTouches);
        Stage.Run(20);
        Assert.Equal((moves + 5, true, false), (Screen.moveCount, Screen.TakesTouches, Screen.PowerComboButton!.ActiveSelf));
        Assert.True(Board.Score.Points > 0);
    }

    /// <summary>What the last move has made would stand in front of it.</summary>
    [Fact]
    public void The_combo_is_explained_when_the_board_has_come_to_rest()
    {
        Play(10);
        UserProfile.SetLastUnlokedLevel(10);
        for (var pause = 0; pause < 2; pause++)
        {
            using (Board.Busy.For("a blast"))
            {
                if (pause == 0) GetClip();
                Stage.Run(0.2f);
            }

            Stage.Run(1.1f);
            Assert.False(Screen.PowerComboHelpContainer!.ActiveSelf);
        }

        Stage.Run(0.2f);
        Assert.True(Screen.PowerComboHelpContainer!.ActiveSelf);
    }

    [Fact]
    public void Who_is_stuck_and_has_none_left_can_watch_a_clip_for_a_power()
    {
        Play(10);
        UserProfile.SetLastUnlokedLevel(1);
        foreach (var id in Screen.powerId) Profile.SetPowerCount(id, 0);
        UserProfile.DeductCurrency(UserProfile.CurrencyBalance);
        Online.Switches.ClipEnds = Pelloria.Platform.AdEnd.Earned;
        GetClip();
        UserProfile.SetLastUnlokedLevel(10);
        Screen.EnableVideoButtonOnPowers();
        Assert.False(Screen.PowerVideoHelp!.ActiveSelf);
        Profile.UpdateLevelData(new LevelData { LevelNo = 10, LevelRetry = 3 }, true, "");
        Screen.EnableVideoButtonOnPowers();
        Assert.True(Screen.PowerVideoHelp.ActiveSelf && !Screen.TakesTouches);
        Screen.OnWatchVideoGreatButtonPressed(Screen.PowerVideoHelp.Require("img-bg/btn-great").Require<Button>());
        Stage.Run(2);
        Assert.True(Screen.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf);
        Tap(PowerIds.Hammer);
        Stage.Run(4);
        Assert.Equal(1, Profile.GetPowerCount(PowerIds.Hammer));
        StackManager.instance.PeekScreen()!.Require<GamePlayVideoRewardPopup>().OnClose();
        Stage.Run(1);
        Assert.Equal("RewardsCommonPopup", StackManager.instance.PeekScreenName());
        Stage.Run(4);
        Assert.Equal("1", Shown(PowerIds.Hammer));
        Assert.False(Screen.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf);
    }

    /// <summary>Explained once, in a quiet moment; in later levels the badges are there by themselves.</summary>
    [Fact]
    public void The_clips_for_used_up_powers_offer_themselves()
    {
        Play(10);
        UserProfile.SetLastUnlokedLevel(1);
        GetClip();
        UserProfile.SetLastUnlokedLevel(10);
        foreach (var id in Screen.powerId) Profile.SetPowerCount(id, 0);
        UserProfile.DeductCurrency(UserProfile.CurrencyBalance);
        Profile.UpdateLevelData(new LevelData { LevelNo = 10, LevelRetry = 3 }, true, "");
        using (Board.Busy.For("a move"))
        {
            Screen.EnableTouchAfterGameLoads();
            Stage.Run(3);
            Assert.False(Screen.PowerVideoHelp!.ActiveSelf);
        }

        Stage.Run(0.1f);
        Assert.True(Screen.PowerVideoHelp.ActiveSelf && !InputController.canInput);
        Stage.Run(1);
        Screen.OnWatchVideoGreatButtonPressed(Screen.PowerVideoHelp.Require("img-bg/btn-great").Require<Button>());
        Stage.Run(2);
        Screen.SetPowerCounts();
        Assert.False(HasBadge());
        Screen.EnableTouchAfterGameLoads();
        Stage.Run(1);
        Assert.True(HasBadge() && Screen.TakesTouches);

        static bool HasBadge() => Screen.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf;
    }

    [Fact]
    public void A_rocket_that_beats_the_boss_wins_the_level_whatever_else_is_open()
    {
        Settings.SetInt("Power_5_Status", 1);
        Play("boss.xml");
        Board.Goals.Ask(Objective.Jelly);
        Board.StartRoutine(Board.Boss.reduceMoleHealth(95));
        Stage.Run(2);
        Tap(PowerIds.Rocket);
        Assert.Equal(1, Profile.GetPowerCount(PowerIds.Rocket));
        Stage.Run(3);
        Assert.True(Board.gameComplete);
        // One that comes too late stays in the stock.
        Tap(PowerIds.Rocket);
        for (var wait = 0; wait < 60 && StackManager.instance.PeekScreenName() != "LevelComplete"; wait++) Stage.Run(1);
        Assert.Equal(("LevelComplete", 1), (StackManager.instance.PeekScreenName(), Profile.GetPowerCount(PowerIds.Rocket)));
    }

    [Fact]
    public void Strikes_fill_one_tray_after_the_other_and_stop_with_the_last()
    {
        Play("trays.xml");
        var tray = GamePlay.instance!.PowerUse.CellsFor(PowerIds.FillTray, false).Single();
        tray._Block.SetCount("hide", 4);
        UserProfile.SetLastUnlokedLevel(10);
        GetClip();
        Screen.OnPowerComboButtonClicked(Screen.PowerComboButton!.Require<Button>());
        Stage.Run(12);
        Assert.Empty(GamePlay.instance!.PowerUse.CellsFor(PowerIds.FillTray, false));
        for (var wait = 0; wait < 60 && StackManager.instance.PeekScreenName() != "LevelComplete"; wait++) Stage.Run(1);
        Assert.Equal("LevelComplete", StackManager.instance.PeekScreenName());
    }

    [Fact]
    public void A_prize_of_the_wheel_flies_to_the_counter()
    {
        Play(10);
        var (moves, all) = (Screen.moveCount, Screen.totalMoves);
        var prize = new SceneObject("prize") { Tag = "5" };
        Board.SpinRewardAnim(prize);
        Stage.Run(1.2f);
        Assert.Equal(moves, Screen.moveCount);
        Stage.Run(0.3f);
        Assert.Equal((moves + 5, all, $"{moves + 5}"), (Screen.moveCount, Screen.totalMoves, Screen.txtMoves!.Text));
        Assert.True(prize == null && Screen.TakesTouches);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_clip_pays_once_and_only_when_it_was_watched(bool isWatched, int more)
    {
        Play(10);
        // Who has come as far as this level is offered a combo first.
        FirebaseController.Instance.remoteConfig.power_combo_available = 0;
        var stock = Total();
        AdMobController.Instance.currentAd = AdMobController.AdPlacement.FreePower;
        AdMobController.Instance.AdsSuccessfullyCallback();
        Assert.Equal(stock, Total());
        Screen.OnFreePowerButtonPressed(Screen.freePowerButton!.Require<Button>());
        Assert.Equal(ScreenNames.CommonPopup, StackManager.instance.PeekScreenName());
        StackManager.instance.Close(StackManager.instance.PeekScreen());

        Online.Switches.ClipEnds = isWatched ? Pelloria.Platform.AdEnd.Earned : Pelloria.Platform.AdEnd.Closed;
        GetClip();
        Screen.OnFreePowerButtonPressed(Screen.freePowerButton!.Require<Button>());
        Stage.Run(5);
        Assert.Equal(stock + more, Total());
        AdMobController.Instance.AdsSuccessfullyCallback();
        Assert.Equal(stock + more, Total());

        static int Total() => GamePlayUI.instance!.powerId.Sum(Profile.GetPowerCount);
    }
}
