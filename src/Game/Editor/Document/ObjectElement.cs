namespace Pelloria.Game;

/// <summary>
/// An element that has one property of all objects of a kind, such as the colours of all honeycombs: "2,3,1".
/// </summary>
/// <param name="Pad">What objects get for which a document has no entry.</param>
/// <param name="IsKey">An object without it is not saved.</param>
/// <param name="IsSize">Belongs to the shape. Documents write shape 3 as 103, and a plain size as it is.</param>
/// <param name="Between">Stands between two objects. With ';' each of them may have several numbers.</param>
internal sealed record ObjectElement<T>(
    string Name,
    TextIn<T> Text,
    string Pad = EditorLevel.NotSet,
    bool IsKey = true,
    bool IsSize = false,
    char Between = ','
);
