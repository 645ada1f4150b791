using System.Collections;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>The field lasts until the next step of a cascade.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class PerStepAttribute : Attribute;

/// <summary>The field lasts until the board is still after a move or a power.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class PerMoveAttribute : Attribute;

/// <summary>The field lasts until the player's next move or power begins: the end of the move still asks for it.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class UntilNextMoveAttribute : Attribute;

/// <summary>Fields of the board that last for a while, by what they are marked with. Then they are again as on a new board.</summary>
internal sealed class FreshFields<TMark> where TMark : Attribute
{
    private static readonly FieldInfo[] Fields = [.. typeof(GamePlay)
        .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Where(field => field.IsDefined(typeof(TMark)))];

    private readonly GamePlay board;
    private readonly object?[] values;

    internal FreshFields(GamePlay newBoard)
    {
        board = newBoard;
        values = Array.ConvertAll(Fields, field => field.GetValue(board));
        if (Array.Find(Fields, field => !field.FieldType.IsValueType && !typeof(IList).IsAssignableFrom(field.FieldType)) is { } odd)
            throw new InvalidOperationException($"{odd.Name} is neither a value nor a list: nobody knows how to make it new");
    }

    internal void Restore()
    {
        for (var i = 0; i < Fields.Length; i++)
        {
            // Others may hold the list itself.
            if (values[i] is IList) ((IList)Fields[i].GetValue(board)!).Clear();
            else Fields[i].SetValue(board, values[i]);
        }
    }
}
