/*
 * Plays 200 random steps on the map and its windows, then checks that the player can still get
 * back to the map. A step opens a window if the map is on top, may disturb the network, closes the
 * service window or presses a button, and lets some game time pass. One Random made from the seed
 * is handed to all helpers, so a draw that is added, dropped or moved changes the rest of that
 * seed's run. After the steps the network is restored, input must be enabled, and closing windows
 * one by one must lead to the map.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// All windows about accounts and friends, tapped at random while answers come late, fail or never come.
/// </summary>
public sealed class RandomTapTests : WindowPlayTest
{
    /// <summary>Buttons that lead on to levels and to the till, where other tests are at home.</summary>
    private static readonly string[] Avoided = ["btn-play", "btn-buy", "btn-reload"];

    private static readonly string[] Windows =
    [
        "TalLoginScreen", "TalSignupScreen", "TalForgotPasswordScreen", "TalResendVerification", "TalResetPasswordScreen", "TalLogoutScreen",
        nameof(SaveYourProgress), "AppleLogout_Message", "Facebook-Connection", "FacebookLogin", "FacebookLogin_LevelCompleted", "FacebookLogin_Message",
        "FacebookLogout_Message", "UserAvatarSelection", "Facebook-Lives", "Facebook-SendLives", "Facebook-Inbox", "Facebook-InviteFriends", "Facebook-AheadOfFriends",
        nameof(MapProgress), nameof(FacebookPermission), nameof(BoostScreen),
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_way_back_to_the_map_always_opens(int seed)
    {
        var chance = new Random(seed);
        Player = "Ann";
        OpenMap(level: 9, lives: 3);
        var player = new SimplePlayer(Stage, chance);
        for (var step = 0; step < 200; step++)
        {
            if (Top == ScreenNames.Map)
                Open(Windows[chance.Next(Windows.Length)], chance);
            DisturbNetwork(chance);
            // An open service window takes the whole turn: it is closed, and no button below it is
            // pressed in this step.
            if (ServiceWindow.Newest is { } login)
                login.OnClose();
            else if (Top is not ("" or ScreenNames.Map))
                PressAnyButton(player, chance);

            var share = chance.NextSingle();
            // One step in four may last up to 12, the others up to 1. With a share of 0.5 the
            // stage runs for 6 or for 0.5, so some taps fall before an answer and some after it.
            var longestWait = chance.Next(4) == 0 ? 12 : 1;
            Stage.Run(share * longestWait);
        }

        // The network is well again, and whatever still waits for an answer gives up.
        Online.Switches.IsOffline = false;
        Online.Switches.FailuresLeft = 0;
        Online.Switches.Delay = 0;
        Stage.Run(40);
        if (ServiceWindow.Newest is { } last)
            last.OnClose();
        Stage.Run(1);
        Assert.True(InputController.IsInputEnabled, Top);

        // Nine closings at most, so a window that refuses to close fails the assertion below
        // instead of looping forever.
        for (var i = 0; i < 9 && Top != ScreenNames.Map; i++)
        {
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1.5f);
        }

        Assert.Equal(ScreenNames.Map, Top);
    }

    private static void Open(string window, Random chance)
    {
        if (window == nameof(BoostScreen))
        {
            // The upper bound is exclusive: levels 1 to 8, all below the level 9 with which the
            // map was opened.
            var level = chance.Next(1, 9);
            UserProfile.SetCurrentLevel(level);
            MapScreen.Instance!.LevelOpener.OpenWindow();
            return;
        }

        // The result is null if no screen opens or if the screen has no FriendPassedWindow; then
        // there is nothing to fill.
        var passed = ScreenStack.Instance.OpenScreen(window)?.Get<FriendPassedWindow>();
        if (passed != null)
            passed.Fill(level: 1, isAheadOfAll: chance.Next(2) == 0);
    }

    /// <summary>In five of twelve cases something changes: the network, the answers, or who is logged in.</summary>
    private static void DisturbNetwork(Random chance)
    {
        var switches = Online.Switches;
        switch (chance.Next(12))
        {
            case 0:
                // Two draws in three set this to false, so the same case also ends an earlier
                // outage.
                switches.IsOffline = chance.Next(3) == 0;
                break;
            case 1:
                switches.FailuresLeft = chance.Next(4);
                switches.FailSilently = chance.Next(2) == 0;
                break;
            case 2:
                switches.Delay = 3 * chance.Next(3);
                break;
            case 3:
                switches.ForcedLogin = new Person("", $"Player {chance.Next(3)}", "neighbour-3");
                switches.SharingSucceeds = chance.Next(2) == 0;
                break;
            case 4:
                FacebookManager.Instance.Logout();
                break;
        }
    }

    /// <summary>Fills in all fields, and presses one of the buttons.</summary>
    private static void PressAnyButton(SimplePlayer player, Random chance)
    {
        foreach (var field in Window.GetAllInChildren<InputField>())
            field.Text = chance.Next(3) == 0 ? "ann@mail.com" : "secret 12";

        // Names are made distinct, so a button repeated in many rows has the same chance as a
        // single one. With no button left, nothing is pressed.
        var buttons = Window
            .GetAllInChildren<Pressable>()
            .Select(one => one.Object)
            .Where(one => one.ActiveInTree && !Avoided.Contains(one.Name))
            .Select(one => one.Name)
            .Distinct()
            .ToArray();
        if (buttons.Length > 0)
            player.Press(buttons[chance.Next(buttons.Length)]);
    }
}
