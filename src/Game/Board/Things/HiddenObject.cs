using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Objects of three cells that lie under covers, and the bears among them.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> CollectHiddenObjects()
    {
        yield break;
    }

    public void HiddenObjLayerDown(HiddenObjScript hos)
    {
    }

    public void HiddenObjLayerDownBoss(HiddenObjScript hos)
    {
    }
}
