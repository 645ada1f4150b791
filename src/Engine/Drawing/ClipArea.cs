namespace Pelloria.Engine;

/// <summary>Cuts off what its object and all below that show outside the object's rectangle.</summary>
public sealed class ClipArea : Component { }
