using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The board goes dark while a special plays.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> BlackBgAnim()
    {
        yield break;
    }

    public IEnumerator<Wait> BlackBgAnimForStar()
    {
        yield break;
    }

    public IEnumerator<Wait> BlackBgAnimForButterfly()
    {
        yield break;
    }

    public IEnumerator<Wait> BlackBgAnimForButterfly1(float waitTill)
    {
        yield break;
    }
}
