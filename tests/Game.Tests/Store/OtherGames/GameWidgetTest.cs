using Pelloria.Engine;
using Pelloria.Game.Tests.Shell;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>
/// Base of tests with small advertisements for the makers' other games, of which there are five.
/// </summary>
public abstract class GameWidgetTest : ScreenTest
{
    protected static readonly string[] Games =
    [
        "Moth Post",
        "Inkwell Deep",
        "Cactus Quartet",
        "The Drifting Inn",
        "Snail Bus Seven",
    ];

    protected static GamePictureManager Pictures => GamePictureManager.Instance;

    protected void Begin()
    {
        new SceneObject("UserProfile").Add<UserProfile>();
        Stage.Run(1);
        Pictures.LoadPictures();
        Stage.Run(1.2f);
    }

    protected static SceneObject Put(string template) => Templates.Load(template)!.Spawn(Canvas);
}
