using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Powers that a player uses in a level, boosts that were bought before it, and offers of more for a clip: each does
/// what it promises, and what was not used stays in the stock.
/// </summary>
public sealed class PowerTests : StageTest
{
    /// <summary>A level of the road with 34 moves that asks for its jelly.</summary>
    private const int JellyLevel = 10;

    private static LevelScreen Screen => LevelScreen.Instance!;

    private static Board Board => Board.Instance!;

    private static UserProfile Profile => UserProfile.Instance;

    /// <summary>A boost that the player has chosen before the level.</summary>
    private static PowerChoice Chosen(int boost)
    {
        var choice = new PowerChoice(boost);
        choice.Choose();
        return choice;
    }

    private void Play(int level, List<PowerChoice>? boosts = null, List<RewardItem>? crown = null) =>
        Play(level.ToString(System.Globalization.CultureInfo.InvariantCulture), boosts, crown);

    /// <summary>Begins a level, until the player has the board.</summary>
    /// <param name="level">Its number, or the name of a file in tests/levels.</param>
    /// <param name="boosts">Offered before it.</param>
    /// <param name="crown">Gifts for wins in a row.</param>
    private void Play(string level, List<PowerChoice>? boosts = null, List<RewardItem>? crown = null)
    {
        Online.Switches.NoClips = true;
        GameStart.OpenLevel(
            level.EndsWith(".xml", StringComparison.Ordinal) ? Path.Combine(SampleLevelTests.Folder, level) : level
        );
        while (LevelScreen.Instance == null || LevelController.Instance == null)
            Stage.Step();
        GameSwitches.OfferLessons(false);
        LevelController.Instance.OfferedBoosts.AddRange(boosts ?? []);
        LevelController.Instance.CrownPowers.AddRange(crown ?? []);
        Stage.Run(9);
        for (var wait = 0; wait < 100 && !Screen.TakesTouches; wait++)
            Stage.Run(0.2f);
    }

    /// <summary>Taps the power's button. That arms it, and the next tap puts it back.</summary>
    private void Tap(int power)
    {
        Screen.OnPowerSelected(Screen.PowerBar.ButtonOf(power)!.Require<Button>());
        Stage.Run(0.7f);
    }

    /// <summary>The number on the power's button.</summary>
    private static string Shown(int power) =>
        Screen.PowerBar.ButtonOf(power)!.Require("power-count-bg/count").Require<TextView>().Text;

    private static bool CanBePutBack(int power) => Screen.PowerBar.ButtonOf(power)!.Require("put-back").ActiveInTree;

    private static int Count(int kind) => Board.Grid.Count(cell => Board.HoldsKind(cell, kind));

    /// <summary>A clip is ready, which the level's offers need.</summary>
    private void GetClip()
    {
        Online.Switches.NoClips = false;
        AdService.Instance.StartOnceOnline();
        Stage.Run(5);
        ClipLoader.Instance.LoadIfNeeded();
        Stage.Run(5);
    }

    // ---- A power is armed, and used or put back ----

    [Fact]
    public void A_power_leaves_the_stock_when_it_is_used_and_costs_no_move()
    {
        Play(JellyLevel);
        var (stock, moves) = (OwnedPowers.CountOf(PowerIds.Hammer), Screen.MovesLeft);
        Tap(PowerIds.Hammer);
        Assert.Equal(PowerIds.Hammer, Board.Instance!.PowerUse.ArmedPower);
        Assert.Equal(stock, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.Equal($"{stock - 1}", Shown(PowerIds.Hammer));

        // While it is armed, neither another power nor an offer can be taken.
        Tap(PowerIds.Bomb);
        Assert.Equal(PowerIds.Hammer, Board.Instance!.PowerUse.ArmedPower);
        Assert.True(CanBePutBack(PowerIds.Hammer));
        Assert.False(CanBePutBack(PowerIds.Bomb));
        Screen.OnFreePowerButtonPressed(Screen.FreePowerButton!.Require<Button>());

        // The next tap puts it back.
        Tap(PowerIds.Hammer);
        Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
        Assert.Equal($"{stock}", Shown(PowerIds.Hammer));
        Assert.False(Screen.ArePowersShut);

        // Then it is used.
        Tap(PowerIds.Hammer);
        Board.Instance!.PowerUse.UseArmedPower(Board.Grid.GetPlainSweetCells()[5]);
        Assert.Equal(stock - 1, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.False(CanBePutBack(PowerIds.Hammer));
        Stage.Run(0.6f);
        Assert.False(Screen.ArmedPowerCard!.ActiveSelf, "The card still hides what the level asks for");
        Stage.Run(8);
        Assert.Equal(moves, Screen.MovesLeft);
        Assert.True(Screen.TakesTouches);
        Assert.False(Screen.ArePowersShut);
    }

    /// <summary>
    /// Jelly is what most players aim at. Level 1067 also has papers over three cells, and jelly that nothing lies on.
    /// </summary>
    [Theory]
    [InlineData(JellyLevel, PowerIds.Hammer)]
    [InlineData(1067, PowerIds.Hammer)]
    [InlineData(1067, PowerIds.RocketBox)]
    public void Jelly_stands_above_the_darkness_only_while_the_player_aims(int level, int power)
    {
        Play(level);
        var jelly = Board
            .Grid.Where(cell => cell.Code is >= CellCode.StrongJelly and <= CellCode.VacantJelly)
            .Select(cell => cell.Tile.Require("root/Jelly_Inner"))
            .ToList();
        Assert.NotEmpty(jelly);
        Settings.SetInt(PowerStatus.Key(power), 1);
        for (var time = 0; time < 2; time++)
        {
            Tap(power);
            Assert.All(jelly, one => Assert.Equal(Board.AboveDarkness, one.Layer));
            Tap(power);
            Assert.DoesNotContain(Board.Object.SelfAndBelow(), part => part.Layer == Board.AboveDarkness);
        }
    }

    /// <summary>The clock runs out, or what was still flying meets the last goal.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_power_that_is_armed_when_the_level_ends_is_put_back(bool isWon)
    {
        Play(JellyLevel);
        var stock = OwnedPowers.CountOf(PowerIds.Hammer);
        Tap(PowerIds.Hammer);
        Assert.True(CanBePutBack(PowerIds.Hammer) && Board.Aim.DarkSheet != null);
        if (isWon)
        {
            Board.Set("objectives", new bool[Objective.Count]);
            Board.StartRoutine(Board.Winning.WinBetweenMoves());
        }
        else
        {
            Board.Set("mode", LevelClock.TimeMode);
            Board.Set("SecondsLeft", 1);
            Board.LevelClock.StartTimer();
        }

        Stage.Run(2.5f);
        Assert.Equal(isWon, Board.IsWinSettled);
        Assert.Equal(!isWon, LevelController.Instance!.HasEnded);
        Assert.DoesNotContain((string[])["Image-rays", "put-back"], part =>
            Screen.PowerBar.ButtonOf(PowerIds.Hammer)!.Require(part).ActiveSelf
        );
        Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
        Assert.Equal(stock, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.True(Board.Aim.DarkSheet == null);
        Assert.False(InputController.IsInputEnabled);
    }

    /// <summary>The screen, with its bar and its head, is also that of the next level.</summary>
    [Fact]
    public void A_level_that_is_left_with_an_armed_power_leaves_nothing_lit()
    {
        Play(JellyLevel);
        var (button, bar) = (Screen.PowerBar.ButtonOf(PowerIds.Hammer)!, Screen.PowerPanelBottom!);
        var layer = button.Layer;
        Tap(PowerIds.Hammer);
        Assert.NotEqual(layer, button.Layer);
        LevelExit.ShowMap();
        Stage.Run(1);
        Assert.DoesNotContain((string[])["Image-rays", "Image-dots", "put-back"], part =>
            button.Require(part).ActiveSelf
        );
        Assert.All(bar.SelfAndBelow(), part => Assert.Equal(layer, part.Layer));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_finger_that_rests_while_the_device_is_turned_or_the_game_is_left_uses_no_power(bool isTurned)
    {
        Play(JellyLevel);
        Tap(PowerIds.Hammer);
        var input = Stage.Service<InputService>();
        var place = Board.Grid.GetPlainSweetCells()[5].Tile.Position;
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
        Assert.Equal(PowerIds.Hammer, Board.Instance!.PowerUse.ArmedPower);
    }

    [Fact]
    public void The_player_can_swap_as_soon_as_a_power_has_ended()
    {
        Play(JellyLevel);
        Tap(PowerIds.Hammer);
        Board.Instance!.PowerUse.UseArmedPower(Board.Grid.GetPlainSweetCells()[5]);
        Stage.Run(0.1f);
        for (var wait = 0; wait < 1000 && !InputController.IsInputEnabled; wait++)
            Stage.Step();
        Stage.Step();
        Assert.True(Screen.TakesTouches && !Screen.ArePowersShut);
    }

    [Fact]
    public void The_hint_at_a_power_ends_with_the_level()
    {
        Play(JellyLevel);
        // With ten moves left a power begins to shine as a hint. When the player gains a move and makes it, the hint
        // begins anew: there are never two.
        Screen.SetMovesLeft(11);
        Screen.OnMoveBegun();
        Stage.Run(1);
        Screen.OnMoveBegun();
        Stage.Run(2.5f);
        Assert.Equal(1, Shining());

        // The closing sequence keeps the powers shut.
        Screen.ShutPowers();
        Board.Outcome.Win();
        Stage.Run(4);
        Assert.Equal(0, Shining());

        static int Shining() =>
            Screen.PowerBar.Ids.Count(id => Screen.PowerBar.ButtonOf(id)!.Require("Image-rays").ActiveSelf);
    }

    /// <summary>The goal that the power is for has been met, and the level goes on.</summary>
    [Theory]
    [InlineData("trays.xml", PowerIds.FillTray, Objective.Tray)]
    [InlineData("boss.xml", PowerIds.Rocket, Objective.BossHealth)]
    [InlineData("flowers.xml", PowerIds.WateringCan, Objective.Flowers)]
    public void A_power_that_nothing_is_left_for_is_neither_hinted_at_nor_brought_by_a_clip(
        string level,
        int power,
        int goal
    )
    {
        Settings.SetInt(PowerStatus.Key(power), 1);
        Play(level);

        // The player is offered a combo of moves and two strikes, and has read what that is.
        UserProfile.SetLastUnlockedLevel(10);
        GetClip();
        Screen.OnPowerComboHelpButtonPressed(
            Screen.PowerComboHelpContainer!.Require("Content/btn-ok").Require<Button>()
        );
        Stage.Run(1);

        // The only power in the stock shines when moves get scarce.
        foreach (var id in Screen.PowerBar.Ids)
            OwnedPowers.SetCount(id, id == power ? 1 : 0);
        Screen.SetMovesLeft(11);
        Screen.OnMoveBegun();
        Stage.Run(2.5f);
        Assert.True(Shines());

        // Its goal is met, and jelly is still to be cleared. From the sixth second on it does not shine any more.
        Board.Goals.Open(Objective.Jelly);
        Board.Goals.Meet(goal);
        if (power == PowerIds.FillTray)
            foreach (var tray in Board.Instance!.PowerTargets.CellsFor(power, isLesson: false))
                Board.Trays.TraysToFill.Remove(tray.Tile);
        for (var halfSeconds = 0; halfSeconds < 60; halfSeconds++)
        {
            Stage.Run(0.5f);
            Assert.False(halfSeconds > 10 && Shines());
        }

        // It can't be armed.
        Tap(power);
        Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
        Assert.Equal(1, OwnedPowers.CountOf(power));

        // The two strikes of the combo are bombs now.
        Screen.OnMoveBegun();
        Assert.True(Screen.PowerComboButton!.Require("powers/p-1").ActiveSelf);
        var score = Board.Score.Points;
        Screen.OnPowerComboButtonClicked(Screen.PowerComboButton.Require<Button>());
        Stage.Run(20);
        Assert.True(Board.Score.Points > score);

        bool Shines() => Screen.PowerBar.ButtonOf(power)!.Require("Image-rays").ActiveSelf;
    }

    /// <summary>
    /// A hammer can't hit jelly that nothing lies on, as in level 204. If that were as bright as the rest, players
    /// would tap it in vain.
    /// </summary>
    [Theory]
    [InlineData(PowerIds.Hammer, 0.35f)]
    [InlineData(PowerIds.Bomb, 1)]
    public void Bare_jelly_is_faint_while_a_power_is_armed_that_can_not_hit_it(int power, float alpha)
    {
        Settings.SetInt(PowerStatus.Key(power), 1);
        Play(204);
        var jelly = Board.Grid.First(cell => CellCode.IsVacant(cell.Code)).Tile.Require("root");
        Tap(power);
        Assert.Equal(alpha, Alpha(), 0.001f);
        Tap(power);
        Assert.Equal(1, Alpha(), 0.001f);

        float Alpha() => jelly.Get<GroupAlpha>()?.Alpha ?? 1;
    }

    [Fact]
    public void The_watering_can_is_kept_when_no_flower_is_wanted_any_more()
    {
        Play("flowers.xml");
        Board.Goals.Meet(Objective.Flowers);
        Tap(PowerIds.WateringCan);
        Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
    }

    [Fact]
    public void Against_the_clock_moves_of_clips_and_boosts_are_seconds()
    {
        const int timedLevel = 21;
        Play(timedLevel);
        Assert.Equal(5, ComboOffer.Moves);
        Assert.Equal("+15 s", ExtraMovesBadge.TextOf(ComboOffer.Moves));
        Assert.True(LevelPreview.Read() is { IsTimed: true });
        UserProfile.SetLastUnlockedLevel(timedLevel);
        GetClip();
        Assert.StartsWith(
            "More time",
            Screen.PowerComboHelpContainer!.Require("Content/box/img-banner/txt").Require<TextView>().Text,
            StringComparison.Ordinal
        );
    }

    // ---- A power is bought ----

    [Fact]
    public void With_none_left_a_power_is_sold_once_a_press()
    {
        Play(JellyLevel);
        OwnedPowers.SetCount(PowerIds.Hammer, 0);
        Wallet.Add(100);
        var coins = Wallet.Balance;
        Tap(PowerIds.Hammer);
        Stage.Run(1);
        Assert.Equal(LevelPowerPurchase.ScreenName, ScreenStack.Instance.PeekScreenName());
        var window = ScreenStack.Instance.PeekScreen()!;
        var offer = window.Require<LevelPowerPurchase>();
        Assert.Equal($"{coins}", Purse());
        var buy = offer.PowerContainer!.Require("layer-1/btn-buy").Require<Button>();
        offer.OnBuyButtonClick(buy);
        offer.OnBuyButtonClick(buy);
        Assert.Equal(3, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.Equal(coins - 30, Wallet.Balance);
        Assert.Equal($"{coins - 30}", Purse());
        Stage.Run(3);
        Assert.True(Screen.TakesTouches);
        Assert.Equal("3", Shown(PowerIds.Hammer));

        string Purse() => window.Require("Purse/value").Require<TextView>().Text;
    }

    [Fact]
    public void A_level_that_ends_below_an_open_window_waits_with_its_result()
    {
        Play(JellyLevel);
        OwnedPowers.SetCount(PowerIds.Hammer, 0);
        Tap(PowerIds.Hammer);
        Stage.Run(1);
        Board.Outcome.Lose();
        Stage.Run(5);
        Assert.Equal(LevelPowerPurchase.ScreenName, ScreenStack.Instance.PeekScreenName());
        ScreenStack.Instance.PeekScreen()!.Require<LevelPowerPurchase>().OnClose();
        Stage.Run(8);
        Assert.StartsWith("Rescue", ScreenStack.Instance.PeekScreenName(), StringComparison.Ordinal);
        Assert.DoesNotContain(ScreenStack.Instance.OpenScreens, window => window.Name == LevelPowerPurchase.ScreenName);
    }

    // ---- Boosts and crowns ----

    [Fact]
    public void Boosts_and_a_crown_stand_on_the_board_before_the_first_move()
    {
        List<PowerChoice> boosts =
        [
            .. new[]
            {
                PowerIds.ColourBomb,
                PowerIds.PlusThreeMoves,
                PowerIds.RocketPop,
                PowerIds.BombPlusStripe,
            }.Select(Chosen),
        ];
        // A clip has brought a second colour bomb, and a rocket. There is no boss for the rocket: it must not come
        // twice after the next clip.
        boosts[0].AddFree();
        boosts[2].AddFree();
        Play(JellyLevel, boosts, [new(GameRewardType.Bomb, 1), new(GameRewardType.FiveMove, 1)]);
        Assert.Equal(2, Count(PieceKind.ColourBomb));
        Assert.Equal(2, Count(PieceKind.Wrapper));
        Assert.Equal(1, Count(PieceKind.StripeUp));

        // Three moves from the boost, and five from the crown.
        const int bought = 3 + 5;
        Assert.Equal(
            (int)XElement.Load(ContentFolder.At("levels/Level-10.xml")).Element("NoOfMoves")! + bought,
            Screen.MovesLeft
        );
        // Without a boss the rocket is kept.
        Assert.Equal([1, 1, 2, 1], boosts.Select(boost => OwnedPowers.CountOf(boost.PowerId)));
        Assert.DoesNotContain(boosts, boost => boost.IsWanted);
        var record = LevelRecords.Find(UserProfile.LastUnlockedLevel, "")!;
        Assert.Equal(4, record.BoostsUsed);
        Assert.Equal("1_2", record.RainbowPower);
    }

    [Fact]
    public void Each_boost_is_seen_before_the_next_one_leaves_the_stock()
    {
        Play(JellyLevel);
        int[] ids = [PowerIds.ColourBomb, PowerIds.PlusThreeMoves];
        LevelController.Instance!.OfferedBoosts.AddRange(ids.Select(Chosen));
        var stock = OwnedPowers.CountOf(PowerIds.PlusThreeMoves);
        Board.StartRoutine(Board.Boosts.PlaceBoosts());
        for (var wait = 0; wait < 300 && Count(PieceKind.ColourBomb) == 0; wait++)
            Stage.Step();
        Stage.Run(0.4f);
        Assert.Equal(1, Count(PieceKind.ColourBomb));
        Assert.Equal(stock, OwnedPowers.CountOf(PowerIds.PlusThreeMoves));
        Stage.Run(0.3f);
        Assert.Equal(stock - 1, OwnedPowers.CountOf(PowerIds.PlusThreeMoves));
    }

    // ---- Offers for clips ----

    [Fact]
    public void No_power_can_be_armed_while_extra_moves_hang_over_the_board()
    {
        Play(JellyLevel);
        Screen.StartRoutine(Screen.MovesBadge.ShowAndCredit(3));
        Stage.Run(0.5f);
        Tap(PowerIds.Hammer);
        Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
        Stage.Run(1);
        Tap(PowerIds.Hammer);
        Assert.Equal(PowerIds.Hammer, Board.Instance!.PowerUse.ArmedPower);
    }

    [Fact]
    public void Offers_leave_with_the_last_goal_and_stay_away()
    {
        Play(JellyLevel);
        List<SceneObject> offers = [Screen.FreeMovesButton!, Screen.FreePowerButton!, Screen.PowerComboButton!];
        offers.ForEach(offer => offer.SetActive(true));
        Board.Winning.Declare(lockOrientation: false);
        Screen.ClipButtons.Show();
        Assert.DoesNotContain(offers, offer => offer.ActiveSelf);
    }

    /// <summary>These levels have sticks, each of which keeps two neighbours from being swapped.</summary>
    [Theory]
    [InlineData(712)]
    [InlineData(2087)]
    public void Bomb_and_stripe_can_be_swapped_or_stay_in_the_stock(int level)
    {
        List<PowerChoice> boosts = [Chosen(PowerIds.BombPlusStripe)];
        Play(level, boosts);
        var (bomb, stripe) = (Only(PieceKind.Wrapper), Only(PieceKind.StripeUp));
        Assert.Contains(stripe, bomb.Neighbours);
        Assert.Null(Board.Sticks.FindStick(bomb, stripe));
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.BombPlusStripe));

        // Only the two at a stick are left: the boost waits for others.
        var stick = Board.Sticks.All[0];
        foreach (var cell in Board.Grid.GetPlainSweetCells().Where(cell => cell != stick.First && cell != stick.Second))
            cell.Piece!.SetKind(PieceKind.Licorice);
        foreach (var cell in (Cell[])[stick.First, stick.Second])
            cell.Piece!.SetKind(PieceKind.Sweet);
        boosts[0].Choose();
        Board.StartRoutine(Board.Boosts.PlaceBoosts());
        Stage.Run(3);
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.BombPlusStripe));
        Assert.True(boosts[0].IsChosen);
        Assert.True(Board.Boosts.AreBoostsPending);
        Assert.True(Screen.TakesTouches);

        static Cell Only(int kind) => Board.Grid.Single(cell => Board.HoldsKind(cell, kind));
    }

    [Fact]
    public void Colours_that_hurt_the_boss_swell_also_where_boosts_come_first()
    {
        var boost = Chosen(PowerIds.ColourBomb);
        boost.AddFree();
        Play("boss.xml", [boost]);
        var rows = Screen.BossObjectiveContainer!.Children.Where(row => row.ActiveSelf).ToList();
        var largest = 0f;
        for (var end = Stage.Time + 12; Stage.Time < end; Stage.Step())
            largest = Math.Max(largest, rows.Max(row => row.LocalScale.X));
        Assert.True(largest > 1.2f);
    }

    [Fact]
    public void A_clip_brings_the_moves_on_its_button_also_if_a_lower_offer_was_missed()
    {
        Play(JellyLevel);
        FirebaseController.Instance.Config.ComboSwitch = 0;
        Online.Switches.ClipEnds = Pelloria.Platform.AdEnd.Earned;
        GetClip();

        // The first offer comes with ten moves left. The second one is missed: there is no network then.
        PassMoves(10);
        Online.Switches.Offline = true;
        PassMoves(5);
        Online.Switches.Offline = false;
        Assert.Equal("+5", Screen.FreeMovesButton!.Require("Bg/Text").Require<TextView>().Text);
        var moves = Screen.MovesLeft;
        Screen.OnFreeMovesButtonPressed(Screen.FreeMovesButton.Require<Button>());
        Stage.Run(8);
        Assert.Equal(moves + 5, Screen.MovesLeft);

        static void PassMoves(int left)
        {
            Screen.SetMovesLeft(left + 1);
            Screen.OnMoveBegun();
        }
    }

    [Fact]
    public void The_first_combo_is_explained_and_free_and_brings_moves_and_two_strikes()
    {
        Play(JellyLevel);
        UserProfile.SetLastUnlockedLevel(10);
        var button = Screen.PowerComboButton!;
        Assert.False(button.ActiveSelf);
        // The offer comes with the clip.
        GetClip();
        Assert.True(button.ActiveSelf && Screen.PowerComboHelpContainer!.ActiveSelf && !Screen.TakesTouches);
        var moves = Screen.MovesLeft;
        Screen.OnPowerComboButtonClicked(button.Require<Button>());
        Stage.Run(1);
        Assert.False(Screen.TakesTouches);
        Stage.Run(20);
        Assert.Equal(moves + 5, Screen.MovesLeft);
        Assert.True(Screen.TakesTouches);
        Assert.False(Screen.PowerComboButton!.ActiveSelf);
        Assert.True(Board.Score.Points > 0);
    }

    /// <summary>Otherwise what the last move has made would stand in front of the explanation.</summary>
    [Fact]
    public void The_combo_is_explained_when_the_board_has_come_to_rest()
    {
        Play(JellyLevel);
        UserProfile.SetLastUnlockedLevel(10);
        for (var pause = 0; pause < 2; pause++)
        {
            using (Board.Busy.For("a blast"))
            {
                if (pause == 0)
                    GetClip();
                Stage.Run(0.2f);
            }

            Stage.Run(1.1f);
            Assert.False(Screen.PowerComboHelpContainer!.ActiveSelf);
        }

        Stage.Run(0.2f);
        Assert.True(Screen.PowerComboHelpContainer!.ActiveSelf);
    }

    [Fact]
    public void A_player_who_is_stuck_without_powers_can_watch_a_clip_for_one()
    {
        Play(JellyLevel);
        UserProfile.SetLastUnlockedLevel(1);
        foreach (var id in Screen.PowerBar.Ids)
            OwnedPowers.SetCount(id, 0);
        Wallet.Spend(Wallet.Balance);
        Online.Switches.ClipEnds = Pelloria.Platform.AdEnd.Earned;
        GetClip();
        UserProfile.SetLastUnlockedLevel(10);
        Screen.PowerClipBadges.OfferIfNeeded();
        Assert.False(Screen.PowerVideoHelp!.ActiveSelf);

        // After three lost tries the offer is explained.
        LoseThreeTimes();
        Screen.PowerClipBadges.OfferIfNeeded();
        Assert.True(Screen.PowerVideoHelp.ActiveSelf && !Screen.TakesTouches);
        Screen.OnWatchVideoGreatButtonPressed(Screen.PowerVideoHelp.Require("img-bg/btn-great").Require<Button>());
        Stage.Run(2);
        Assert.True(Screen.PowerBar.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf);
        Tap(PowerIds.Hammer);
        Stage.Run(4);
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.Hammer));
        ScreenStack.Instance.PeekScreen()!.Require<VideoPowerWindow>().OnClose();
        Stage.Run(1);
        Assert.Equal("RewardsCommonPopup", ScreenStack.Instance.PeekScreenName());
        Stage.Run(4);
        Assert.Equal("1", Shown(PowerIds.Hammer));
        Assert.False(Screen.PowerBar.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf);
    }

    private static void LoseThreeTimes() =>
        LevelRecords.Update(new LevelRecord { LevelNo = JellyLevel, LevelRetry = 3 }, savesNow: true, "");

    /// <summary>The offer is explained once. After that the powers have their badges in each level.</summary>
    [Fact]
    public void The_clips_for_used_up_powers_offer_themselves()
    {
        Play(JellyLevel);
        UserProfile.SetLastUnlockedLevel(1);
        GetClip();
        UserProfile.SetLastUnlockedLevel(10);
        foreach (var id in Screen.PowerBar.Ids)
            OwnedPowers.SetCount(id, 0);
        Wallet.Spend(Wallet.Balance);
        LoseThreeTimes();

        // It waits for the end of a move.
        using (Board.Busy.For("a move"))
        {
            Screen.FinishOpening();
            Stage.Run(3);
            Assert.False(Screen.PowerVideoHelp!.ActiveSelf);
        }

        Stage.Run(0.1f);
        Assert.True(Screen.PowerVideoHelp.ActiveSelf && !InputController.IsInputEnabled);
        Stage.Run(1);
        Screen.OnWatchVideoGreatButtonPressed(Screen.PowerVideoHelp.Require("img-bg/btn-great").Require<Button>());
        Stage.Run(2);
        Screen.PowerBar.ShowCounts();
        Assert.False(HasBadge());
        Screen.FinishOpening();
        Stage.Run(1);
        Assert.True(HasBadge() && Screen.TakesTouches);

        static bool HasBadge() => Screen.PowerBar.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf;
    }

    [Fact]
    public void A_rocket_that_beats_the_boss_wins_the_level_whatever_else_is_open()
    {
        Settings.SetInt(PowerStatus.Key(PowerIds.Rocket), 1);
        Play("boss.xml");
        Board.Goals.Open(Objective.Jelly);
        // The boss is nearly beaten, and jelly is left.
        Board.StartRoutine(Board.BossDamage.ReduceHealth(95));
        Stage.Run(2);
        Tap(PowerIds.Rocket);
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.Rocket));
        Stage.Run(3);
        Assert.True(Board.IsWon);
        // One that comes too late stays in the stock.
        Tap(PowerIds.Rocket);
        for (var wait = 0; wait < 60 && ScreenStack.Instance.PeekScreenName() != ScreenNames.LevelComplete; wait++)
            Stage.Run(1);
        Assert.Equal(ScreenNames.LevelComplete, ScreenStack.Instance.PeekScreenName());
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.Rocket));
    }

    [Fact]
    public void Strikes_fill_one_tray_after_the_other_and_stop_with_the_last()
    {
        Play("trays.xml");
        var tray = Board.Instance!.PowerTargets.CellsFor(PowerIds.FillTray, isLesson: false).Single();
        // The only tray needs four more drops.
        tray.Tile.SetCount("hide", 4);
        UserProfile.SetLastUnlockedLevel(10);
        GetClip();
        Screen.OnPowerComboButtonClicked(Screen.PowerComboButton!.Require<Button>());
        Stage.Run(12);
        Assert.Empty(Board.Instance!.PowerTargets.CellsFor(PowerIds.FillTray, isLesson: false));
        for (var wait = 0; wait < 60 && ScreenStack.Instance.PeekScreenName() != ScreenNames.LevelComplete; wait++)
            Stage.Run(1);
        Assert.Equal(ScreenNames.LevelComplete, ScreenStack.Instance.PeekScreenName());
    }

    [Fact]
    public void A_prize_of_the_wheel_flies_to_the_counter()
    {
        Play(JellyLevel);
        var (moves, all) = (Screen.MovesLeft, Screen.TotalMoves);
        var prize = new SceneObject("prize");
        Board.SpinMoves.Send(prize, moves: 5);
        Stage.Run(1.2f);
        Assert.Equal(moves, Screen.MovesLeft);
        Stage.Run(0.3f);
        Assert.Equal(moves + 5, Screen.MovesLeft);
        Assert.Equal(all, Screen.TotalMoves);
        Assert.Equal($"{moves + 5}", Screen.MovesText!.Text);
        Assert.True(prize == null && Screen.TakesTouches);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_clip_pays_once_and_only_when_it_was_watched(bool isWatched, int more)
    {
        Play(JellyLevel);
        // Who has come as far as this level is offered a combo first.
        FirebaseController.Instance.Config.ComboSwitch = 0;
        var stock = Total();

        // Without a clip nothing is paid, whatever is reported.
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.FreePower);
        AdMobController.Instance.ReportCompleted();
        Assert.Equal(stock, Total());
        Screen.OnFreePowerButtonPressed(Screen.FreePowerButton!.Require<Button>());
        Assert.Equal(ScreenNames.CommonPopup, ScreenStack.Instance.PeekScreenName());
        ScreenStack.Instance.Close(ScreenStack.Instance.PeekScreen());

        Online.Switches.ClipEnds = isWatched ? Pelloria.Platform.AdEnd.Earned : Pelloria.Platform.AdEnd.Closed;
        GetClip();
        Screen.OnFreePowerButtonPressed(Screen.FreePowerButton!.Require<Button>());
        Stage.Run(5);
        Assert.Equal(stock + more, Total());
        AdMobController.Instance.ReportCompleted();
        Assert.Equal(stock + more, Total());

        static int Total() => LevelScreen.Instance!.PowerBar.Ids.Sum(OwnedPowers.CountOf);
    }
}
