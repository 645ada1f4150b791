using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The wheel that a player can turn for more moves when a level is lost. The first turn is free. It stops at the sector
/// that was drawn, and leads back to the level, the offer or the shop.
/// </summary>
public sealed class WheelTests : WindowPlayTest
{
    private static SpinScreen Wheel => Window.Require<SpinScreen>();

    [Theory]
    [InlineData(true, new[] { 12, 13, 13, 10, 12, 15, 13, 12 })]
    [InlineData(false, new[] { 2, 30, 1, 10, 1, 25, 1, 30 })]
    public void Sectors_win_by_their_weights_after_a_good_first_one(bool isFree, int[] percents)
    {
        const int goodSector = 6,
            tolerance = 200;
        Assert.Equal(goodSector, SpinOdds.PickSector(isFree));

        // Of ten thousand turns, a hundred for each percent.
        var counts = new int[9];
        for (var i = 0; i < 10000; i++)
            counts[SpinOdds.PickSector(isFree)]++;
        for (var sector = 1; sector <= 8; sector++)
        {
            var expected = percents[sector - 1] * 100;
            Assert.InRange(counts[sector], expected - tolerance, expected + tolerance);
        }
    }

    [Theory]
    [InlineData("FreeSpin", true)]
    [InlineData("PaidSpin", false)]
    public void A_wheel_gives_on_average_what_it_shows(string name, bool isFree)
    {
        // The first turn of all is better than the others.
        SpinOdds.PickSector(isFree);
        var wheel = Templates.Load("UIScreeens/SpinScreen")!.Spawn(active: false).Require("Holder/MainSpin/" + name);
        var moves = Enumerable
            .Range(1, 8)
            .Select(sector => int.Parse(wheel.Require(sector + "/Reward/Text").Require<TextView>().Text))
            .ToArray();
        var won = Enumerable.Range(0, 10000).Average(_ => moves[SpinOdds.PickSector(isFree) - 1]);
        Assert.InRange(won, moves.Average() * 0.95, moves.Average() * 1.05);
    }

    [Fact]
    public void Each_turn_ends_under_the_pointer_and_brings_what_stands_there()
    {
        OpenMap(12, coins: 500);
        StartLevel();
        HashSet<int> seen = [];
        for (var turn = 0; turn < 12; turn++)
        {
            Lose();
            Tap("btn-spin");
            Until(() => Top == nameof(SpinScreen));
            var coins = Wallet.Balance;
            var moves = Screen.MovesLeft;
            var isFree = !SpinClock.IsPaid;
            Assert.Equal(turn == 0, isFree);

            // The player stops the wheel at any moment.
            Until(() =>
                Wheel.Object.Require(isFree ? "btn-FreeStop/Green-Stop" : "btn-PaidStop/Green-Stop").ActiveInTree
            );
            Stage.Run(Chance.Range(0f, 2f));
            Tap("btn-stop");
            var wheel = Wheel.Wheel;
            var sector = Wheel.PickedSector;

            // The sector that was drawn stands under the pointer, and its moves are won.
            Until(() => Top == "Spin_Reward");
            Assert.Equal(sector, WheelMotion.SectorAt(wheel.LocalAngle));
            seen.Add(sector);
            var won = Window.Require<SpinReward>().Moves;
            Assert.Equal("+" + won, wheel.Require(sector + "/Reward/Text").Require<TextView>().Text);

            // They are there when the level goes on.
            Tap("btn-playon");
            Until(() => (Top == ScreenNames.Level && Screen.MovesLeft != moves) || Screen.AcceptsTouches, 6);
            Assert.Equal(moves + won, Screen.MovesLeft);
            Assert.Equal(coins - (isFree ? 0 : FirebaseController.Instance.Config.SpinPrice), Wallet.Balance);
            Assert.Equal(ScreenNames.Level, Top);
        }

        Assert.True(seen.Count > 2 && SpinClock.IsPaid);
    }

    [Fact]
    public void The_pointer_ticks_once_at_each_peg()
    {
        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        var wheels = new SceneObject("wheels");
        var wheel = new SceneObject("wheel", wheels);
        var pointer = new SceneObject("pointer");
        pointer.Add<SoundSource>();
        var ticks = pointer.Add<WheelPointer>();
        ticks.Wheels = wheels;
        ticks.TickSound = "wheelTick";

        // Two turns past eight pegs.
        for (var angle = 0; angle > -720; angle -= 5)
        {
            wheel.LocalAngle = angle;
            Stage.Step();
        }

        Assert.Equal(16, heard.Count(clip => clip == "wheelTick"));
    }

    [Fact]
    public void The_stars_on_the_rim_swell_in_their_places()
    {
        var wheel = Templates.Load("Interface/Wheel")!.Spawn();
        var stars = Enumerable.Range(1, 8).Select(number => wheel.Require($"Dots/{number}/light")).ToList();
        var places = stars.ConvertAll(star => star.Position);
        var largest = 0f;
        Tween.RestartAll(wheel, "Light");
        for (var time = 0f; time < 1.5f; time += Clock.StepTime)
        {
            Stage.Step();
            largest = MathF.Max(largest, stars.Max(star => star.WorldScale.X));
            Assert.All(stars.Zip(places), star =>
                Assert.InRange((star.First.Position - star.Second).Length(), 0, 0.01f)
            );
        }

        Assert.InRange(largest, 1.3f, 2);
    }

    [Fact]
    public void Without_a_turn_the_offer_comes_back_and_from_the_shop_a_fresh_wheel()
    {
        OpenMap(12, coins: 3);
        StartLevel();
        Lose();
        Tap("btn-spin");
        Until(() => Top == nameof(SpinScreen));
        Tap("btn-close");
        Until(() => Top == ScreenNames.RescueScreen, 5);

        // A paid turn costs ten coins. The player has three, and buys thirty in the shop.
        SpinClock.Instance.StartPaidTime();
        Stage.Run(1);
        Tap("btn-spin");
        Until(() => Top == nameof(SpinScreen) && Window.Require("btn-PaidStop/Green-Stop").ActiveInTree);
        Tap("btn-stop");
        Until(() => Top == ScreenNames.ShopScreen, 3);
        StarterPackController.Instance.Withdraw();
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        PurchaseManager.Instance.PurchaseProduct("com.talmesh.pelloria.coins1");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.ShopScreen);
        ScreenStack.Instance.RequestCloseTop();

        // Back at the wheel, it turns so slowly from its start that it has not gone round once.
        Until(() => Top == nameof(SpinScreen), 5);
        Stage.Run(1.5f);
        Assert.Equal(33, Wallet.Balance);
        Assert.InRange(Wheel.Wheel.LocalAngle, 0, 360);
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == ScreenNames.RescueScreen, 5);
        Stage.Run(2);
        Assert.Equal(
            [ScreenNames.Map, ScreenNames.BoostScreen, ScreenNames.Level, ScreenNames.RescueScreen],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
    }
}
