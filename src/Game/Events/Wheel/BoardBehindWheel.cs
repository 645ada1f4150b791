using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// While the wheel is open, the cells and sweets of the board stand far aside. If they were switched off, some would
/// not go on shining and moving afterwards.
/// </summary>
internal static class BoardBehindWheel
{
    private const float FarAside = 1000;

    internal static void Hide() => MoveTo(FarAside);

    internal static void Show() => MoveTo(0);

    private static void MoveTo(float x)
    {
        if (Board.Instance == null)
            return;
        foreach (var part in (string[])["Board/Cells", "Board/Pieces"])
            if (Board.Instance.Object.Find(part) is { } root)
                root.LocalPosition = new Vector3(x, 0, 0);
    }
}
