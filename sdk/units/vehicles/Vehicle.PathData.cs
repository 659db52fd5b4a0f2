namespace Vantor.SDK;

public partial class Vehicle
{
    /// <summary>A curve in world coordinates, ready to be driven.</summary>
    public class PathData
    {
        /// <summary>The control points, with one extra point before the start and one after the end.</summary>
        public Vector3[] Path;

        /// <summary>One for each control point.</summary>
        public Quaternion[] Rotation;

        public float Length;
        public bool IsReversed;

        public PathData(Transform[] nodes) : this(Array.ConvertAll(nodes, static node => node.Position), true)
        {
            var last = nodes.Length - 1;
            for (var i = 0; i < Path.Length; i++)
            {
                var along = i / (float)(Path.Length - 1) * nodes.Length;
                var node = Math.Min((int)along, last);
                Rotation[i] = Interp(nodes[node], nodes[Math.Min(node + 1, last)], along - node);
            }
        }

        /// <param name="bezierPass">False when the points include the two extra ones already.</param>
        public PathData(Vector3[] points, bool bezierPass)
        {
            Path = bezierPass ? Maths.SplineControls(points) : points;
            Rotation = new Quaternion[Path.Length];
            Array.Fill(Rotation, Quaternion.Identity);
            CalculateLength(bezierPass);
        }

        public void CalculateLength(bool skipEdges)
        {
            var edge = skipEdges ? 1 : 0;
            Length = 0;
            for (var i = edge + 1; i < Path.Length - edge; i++)
                Length += Vector3.Distance(Path[i - 1], Path[i]);
        }

        /// <param name="position">From 0 at the start to 1 at the end.</param>
        public Vector3 GetAtPos(float position) => Maths.Spline(Path, position);

        /// <summary>Turns all rotations about the vertical axis, by degrees.</summary>
        public void Rotate(float angle)
        {
            for (var i = 0; i < Rotation.Length; i++)
                Rotation[i] = Maths.FromEuler(Maths.ToEuler(Rotation[i]) + new Vector3(0, angle, 0));
        }

        internal Quaternion GetRotation(float position)
        {
            var (along, last) = (position * Rotation.Length, Rotation.Length - 1);
            var point = Math.Clamp((int)along, 0, last);
            return Interp(Rotation[point], Rotation[Math.Min(point + 1, last)], along - point);
        }
    }
}
