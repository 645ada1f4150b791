using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Conveyors move rows and columns, by moves or by seconds.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> MoveConveyors()
    {
        yield break;
    }

    private IEnumerator<Wait> SwipeRows(List<int> IndexList, List<int> Direction)
    {
        yield break;
    }

    private IEnumerator<Wait> SwipeColomns(List<int> IndexList, List<int> Direction)
    {
        yield break;
    }
}
