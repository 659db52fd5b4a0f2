namespace Vantor.SDK;

public partial class TiledAreaBase
{
    /// <summary>A picture on a cell.</summary>
    public class Pattern
    {
        [Description("for each of the four corners its point in the texture")]
        public Vector2[] UVs = [];

        [Description("the corners around the middle of a cell")]
        public Vector3[] Vertex = [];

        [Description("width by height")]
        public float Ratio = 1;

        [Description("how many fit along one cell, where borders consist of several")]
        public float Tiling = 1;

        public Pattern() { }

        /// <param name="part">Of the texture, from 0 to 1.</param>
        public Pattern(Rect part)
        {
            UVs = [part.Min, new(part.XMax, part.Y), new(part.X, part.YMax), part.Max];
            Vertex = [new(-0.5f, 0, -0.5f), new(0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f)];
            Ratio = part.Width / part.Height;
        }

        public Pattern(Sprite sprite) : this(sprite.UVs()) { }

        public Pattern(Pattern other) =>
            (UVs, Vertex, Ratio, Tiling) = ([.. other.UVs], [.. other.Vertex], other.Ratio, other.Tiling);

        public bool IsInitialized() => UVs.CountSafe() > 0;

        /// <summary>Turns the picture clockwise, as seen from above.</summary>
        public Pattern Rotate(float _angle)
        {
            var (sin, cos) = MathF.SinCos(_angle * MathF.PI / 180);
            for (var i = 0; i < Vertex.Length; i++)
            {
                var at = Vertex[i];
                // The corners are rounded, because adjacent cells must meet exactly.
                Vertex[i] = new(MathF.Round(at.X * cos + at.Z * sin, 5), at.Y, MathF.Round(at.Z * cos - at.X * sin, 5));
            }
            return this;
        }

        /// <summary>Builds a table by type, and fills its gaps with rotated pictures.</summary>
        internal static Pattern[] MakeTable(Dictionary<PatternType, Rect> parts)
        {
            var table = new Pattern[(int)PatternType.Background + 1];
            foreach (var (type, part) in parts)
                table[(int)type] = new(part);
            foreach (var type in parts.Keys)
                for (var (from, to) = ((int)type, Turned((int)type)); table[to] == null; (from, to) = (to, Turned(to)))
                    table[to] = new Pattern(table[from]).Rotate(90);
            return table;
        }

        /// <summary>Returns the type whose missing neighbours are those of the given type, rotated by a quarter turn.</summary>
        static int Turned(int type) => type switch
        {
            < (int)PatternType.Empty => (type << 1 & 15) | type >> 3,
            >= (int)PatternType.InvCorner0 and < (int)PatternType.InvCorner270 => type + 1,
            (int)PatternType.InvCorner270 => (int)PatternType.InvCorner0,
            _ => type,
        };
    }
}
