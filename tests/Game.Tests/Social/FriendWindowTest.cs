using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// Base of tests in the windows of friends. The network of friends is a stub, in which a test places friends and
/// their requests.
/// </summary>
public abstract class FriendWindowTest : WindowPlayTest
{
    private protected StubFriends Network { get; } = new();

    protected static FacebookManager Social => FacebookManager.Instance;

    /// <summary>The friends or requests in the open window, each with a tick.</summary>
    protected static TickList List => Window.GetAllInChildren<TickList>(withInactive: true)[0];

    /// <summary>
    /// The names of friends' frames at the buttons of levels: "FBLevelFRImg_2_57" for two friends at level 57.
    /// </summary>
    protected static string[] Frames(SceneObject below) =>
        [
            .. below
                .GetAllInChildren<FriendImage>(withInactive: true)
                .Select(image => image.Object.Parent!.Name)
                .Where(name => name.StartsWith("FBLevelFRImg", StringComparison.Ordinal))
                .Order(),
        ];

    /// <summary>Logs in a player with so many friends, who are called "Friend 0" and so on.</summary>
    protected void Meet(int friends, int lives = LifeController.MaxLivesCount)
    {
        OpenMap(level: 13, lives: lives);
        Online.Current.Services.Friends = Network;
        for (var i = 0; i < friends; i++)
            Network.PlayersFriends.Add(new Person($"{200 + i}", $"Friend {i}", "neighbour-2"));
        Social.Login();
        Stage.Run(1);
    }

    protected void OpenWindow(string window)
    {
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
    }
}
