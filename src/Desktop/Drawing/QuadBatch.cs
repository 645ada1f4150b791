using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>
/// Collects four-cornered pieces of texture pages in window pixels and hands them to the graphics card in as few calls
/// as the order of drawing allows. Allocates nothing once it runs.
/// </summary>
internal sealed class QuadBatch
{
    /// <summary>At most 16,384: each has four corners, whose numbers have 16 bits.</summary>
    private const int MaxQuads = 4096;

    private readonly GraphicsDevice device;
    private readonly SpriteEffect effect;
    private readonly VertexPositionColorTexture[] corners = new VertexPositionColorTexture[MaxQuads * 4];
    private readonly short[] indices = new short[MaxQuads * 6];
    private readonly RasterizerState clippingState = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    /// <summary>The page of the pieces that are collected now. A piece of another page begins a new call.</summary>
    private TexturePage? page;

    /// <summary>How many pieces have been collected since the last call.</summary>
    private int count;

    internal QuadBatch(GraphicsDevice device)
    {
        this.device = device;
        effect = new SpriteEffect(device);
        // Each piece is two triangles that share two of its corners.
        ReadOnlySpan<int> triangles = [0, 1, 2, 2, 1, 3];
        for (var quad = 0; quad < MaxQuads; quad++)
            for (var i = 0; i < triangles.Length; i++)
                indices[quad * triangles.Length + i] = (short)(quad * 4 + triangles[i]);
    }

    /// <summary>Calls to the graphics card since the frame began.</summary>
    internal int Calls { get; private set; }

    internal void Begin()
    {
        Calls = 0;
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.RasterizerState = clippingState;
        device.ScissorRectangle = device.Viewport.Bounds;
    }

    /// <summary>Cuts what follows to a rectangle of the window.</summary>
    internal void Clip(Xna.Rectangle area)
    {
        if (device.ScissorRectangle == area)
            return;
        Flush();
        device.ScissorRectangle = area;
    }

    /// <summary>Adds a whole bitmap over the rectangle between two local points.</summary>
    /// <param name="place">From local units to window pixels.</param>
    internal void Add(TextureRegion region, in Matrix3x2 place, Vector2 from, Vector2 to, Xna.Color color)
    {
        var textureFrom = new Vector2(region.Left, region.Top);
        var textureTo = new Vector2(region.Right, region.Bottom);
        Add(region.Page, place, from, to, textureFrom, textureTo, color);
    }

    /// <summary>Adds a part of a texture page over the rectangle between two local points.</summary>
    /// <param name="from">The corner that shows <paramref name="textureFrom"/>, usually the upper left one.</param>
    /// <param name="to">The corner that shows <paramref name="textureTo"/>.</param>
    internal void Add(
        TexturePage on,
        in Matrix3x2 place,
        Vector2 from,
        Vector2 to,
        Vector2 textureFrom,
        Vector2 textureTo,
        Xna.Color color
    )
    {
        var at = Reserve(on);
        // Written out, because this is the innermost loop of the whole window: each corner is the sum of what its x and
        // its y become in the window.
        float leftX = from.X * place.M11 + place.M31,
            leftY = from.X * place.M12 + place.M32;
        float rightX = to.X * place.M11 + place.M31,
            rightY = to.X * place.M12 + place.M32;
        float topX = from.Y * place.M21,
            topY = from.Y * place.M22;
        float bottomX = to.Y * place.M21,
            bottomY = to.Y * place.M22;
        Set(ref corners[at], leftX + topX, leftY + topY, textureFrom.X, textureFrom.Y, color);
        Set(ref corners[at + 1], rightX + topX, rightY + topY, textureTo.X, textureFrom.Y, color);
        Set(ref corners[at + 2], leftX + bottomX, leftY + bottomY, textureFrom.X, textureTo.Y, color);
        Set(ref corners[at + 3], rightX + bottomX, rightY + bottomY, textureTo.X, textureTo.Y, color);
    }

    /// <summary>Adds any four-cornered piece. Its corners go zigzag.</summary>
    /// <param name="places">In window pixels.</param>
    /// <param name="first">Colour of the first two corners.</param>
    /// <param name="last">Colour of the other two.</param>
    internal void Add(
        TexturePage on,
        ReadOnlySpan<Vector2> places,
        ReadOnlySpan<Vector2> textures,
        Xna.Color first,
        Xna.Color last
    )
    {
        var at = Reserve(on);
        for (var i = 0; i < 4; i++)
            Set(ref corners[at + i], places[i].X, places[i].Y, textures[i].X, textures[i].Y, i < 2 ? first : last);
    }

    internal void Flush()
    {
        if (count == 0 || page is null)
            return;
        // Making a page or writing to one changes what is bound behind the library's back: bind anew each time.
        device.Textures[0] = null;
        effect.Parameters["Texture"].SetValue(page.Texture);
        foreach (var pass in effect.CurrentTechnique.Passes)
        {
            pass.Apply();
            device.Textures[0] = page.Texture;
            device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, corners, 0, count * 4, indices, 0, count * 2);
        }

        Calls++;
        count = 0;
    }

    /// <returns>The place of the next piece among the corners: that of its first one.</returns>
    private int Reserve(TexturePage next)
    {
        if (next != page || count == MaxQuads)
        {
            Flush();
            page = next;
        }

        return count++ * 4;
    }

    private static void Set(ref VertexPositionColorTexture corner, float x, float y, float u, float v, Xna.Color color)
    {
        corner.Position = new Xna.Vector3(x, y, 0);
        corner.TextureCoordinate = new Xna.Vector2(u, v);
        corner.Color = color;
    }
}
