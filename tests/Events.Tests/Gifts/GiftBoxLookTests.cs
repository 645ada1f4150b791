/*
 * Plays the map and the gift windows on a stage and checks what the player sees there: how many
 * boxes stand on the map, what the sign and windows say, and which buttons are active. The tests
 * open the map first and then call Begin, because boxes are placed relative to the player's level.
 * The announcement has to be out of the way before the map can be looked at or tapped.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>Gift boxes as they look on the map and in their windows.</summary>
public sealed class GiftBoxLookTests : GiftBoxTest
{
    [Fact]
    public void Boxes_stand_once_however_often_the_map_is_put_in_order()
    {
        OpenMap(10);
        Begin();
        Tap("btn-ok");
        Until(() =>
            Top == ScreenNames.Map && Stage.FindAll<LevelGiftButton>().Count > 0 && InputController.IsInputEnabled
        );
        // The second call comes while the first one still waits.
        MapController.Instance!.GiftBoxes.Place(delay: 0.6f, areNew: false);
        // Only 0.2 of the first call's 0.6 seconds pass, so 0.4 are left when the second comes
        // with its own 0.5. The two are due 0.1 seconds apart, and the run of two seconds covers
        // both.
        Stage.Run(0.2f);
        MapController.Instance.GiftBoxes.Place(delay: 0.5f, areNew: false);
        Stage.Run(2);
        Assert.Equal(3, Stage.FindAll<LevelGiftButton>().Count);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void The_map_tells_of_the_next_box_and_level_in_a_newly_chosen_language()
    {
        OpenMap(10);
        Begin();
        CloseAnnouncement();
        Stage.Run(2);
        // The same text object is read again after the change of language, so the sign that
        // already stands must be rewritten. The range "1_2" puts the wood box on level 11, and the
        // sign names the number after it, 12.
        var next = MapController.Instance!.NextGift.Sign!.Require("img-bg/txt-unlockAt").Require<TextView>();
        Assert.Equal(Words.Of("txtUnlockAt", 12), next.Text);
        LocaleManager.Instance.ChangeLocale("French");
        // The texts may arrive in real time and not in stage time, hence the sleep beside each
        // step. After 500 tries, about five seconds, the loop just ends and the assertions below
        // decide.
        for (var tries = 0; tries < 500 && LocaleManager.Instance.GetText("txt_level") != "Niveau ###"; tries++)
        {
            Thread.Sleep(10);
            Stage.Step();
        }

        Assert.Equal("Niveau 10", MapScreen.Instance!.PlayButton.Button!.Require("txt-level").Require<TextView>().Text);
        Assert.Equal("S'ouvre au niveau 12", next.Text);
    }

    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void The_sign_for_the_next_box_opens_what_the_box_does(int width, int height)
    {
        View = (width, height);
        OpenMap(10);
        Begin();
        CloseAnnouncement();
        Stage.Run(1);
        new SimplePlayer(Stage, Stage.Random).Tap(MapController.Instance!.NextGift.Sign!.Position);
        Until(() => Top == nameof(LevelGiftEventScreen), 3);
        Assert.Equal(Gifts.GiftBoxes[0].Level, Window.Require<LevelGiftEventScreen>().TappedLevel);
    }

    [Theory]
    [InlineData(nameof(LevelGiftEventWinner), "btn-claim")]
    [InlineData(nameof(LevelGiftEventWinnerTheme), "btn-claim")]
    [InlineData("League_EntryRewards", "btn-ok")]
    [InlineData("LevelTournament_5_Complete", "btn-ok")]
    public void The_button_comes_only_when_the_player_has_seen_what_was_in_the_box(string window, string button)
    {
        OpenMap(12);
        Begin();
        ToMap();
        Gifts.MarkLevelWon(Gifts.GiftBoxes[0].Level);
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(2);
        // After two seconds the button is still hidden, but the player can already leave by
        // "btn-close". Two seconds later the button must take a tap.
        Assert.False(Window.Require($"Window/{button}").ActiveSelf);
        Assert.True(Window.Require("Window/btn-close").ActiveSelf);
        Stage.Run(2);
        Tap(button);
        Stage.Run(1);
        Assert.NotEqual(window, Top);
    }

    [Fact]
    public void Many_rewards_stay_within_their_row()
    {
        OpenMap(10);
        // Semicolons part the boxes and commas the rewards in one box, so gold, at index 2, holds
        // six.
        Begin(rewards: "Rainbow_1;Rainbow_1;Rainbow_1,Rocket_1,BombPower_1,HammerPower_1,InfiniteLife_8,Coin_5");
        CloseAnnouncement();
        LevelGiftEventScreen.Open(Gifts.GiftBoxes[2].Level);
        Stage.Run(2);
        var row = Window.Require("Window/rewards");
        var icons = row.Children.Where(icon => icon.ActiveSelf).ToList();
        Assert.Equal(6, icons.Count);
        // The icon's distance from the middle plus half its scaled width may exceed half the row
        // by one unit at most. In a row of 400, an icon of 80 at scale 0.5 may be 181 from the
        // middle.
        Assert.All(icons, icon =>
            Assert.True(
                Math.Abs(icon.LocalPosition.X) + icon.Rect!.Size.X * icon.LocalScale.X / 2 <= row.Rect!.Size.X / 2 + 1
            )
        );
    }
}
