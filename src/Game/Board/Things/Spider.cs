using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Spiders, which spin webs.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> MoveSpider()
    {
        yield break;
    }

    private void MoveSpiderWings()
    {
    }

    private IEnumerator<Wait> LetSpidersIn()
    {
        yield break;
    }
}
