using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for jelly monsters: which of them enter from the top and from the bottom, and where
/// they leave.
/// </summary>
internal sealed class JellyMonsterWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>Where the half for monsters from the bottom begins. The other half has those from the top.</summary>
    private const float Right = 240;

    private readonly MonsterList fromTop = new(editor.Level.MonstersFromTop, left: 0),
        fromBottom = new(editor.Level.MonstersFromBottom, left: Right);

    internal override void Draw()
    {
        if (Toggle(5, 5, "MovingObjectFromTop", ref Level.HasMonstersFromTop, width: 200))
            fromTop.Draw();
        if (Toggle(Right + 5, 5, "MovingObjectFromBottom", ref Level.HasMonstersFromBottom, width: 200))
            fromBottom.Draw();

        Label(10, 222, "Exit At Bottom", width: 120);
        Field(10, 240, ref Level.MonsterBottomExits, width: 170);
        Label(Right + 10, 222, "Exit At Top", width: 110);
        Field(Right + 10, 240, ref Level.MonsterTopExits, width: 170);
        if (Toggle(5, 268, "On Board Moving Up", ref Level.HasMonstersGoingUp, width: 150))
            LabelledField(15, 290, "Ids", labelWidth: 30, ref Level.MonstersGoingUp, width: 170);

        // The monsters themselves and their ids stay: designers are used to it.
        if (Button(300, 290, "Reset"))
            OfferSaveThenReset(
                nameof(EditorLevel.HasMonstersFromTop),
                nameof(EditorLevel.HasMonstersFromBottom),
                nameof(EditorLevel.HasMonstersGoingUp),
                nameof(EditorLevel.MonsterTopExits),
                nameof(EditorLevel.MonsterBottomExits)
            );
        WindowButton(390, 290, "Menu", EditorWindowId.Extras);
    }
}
