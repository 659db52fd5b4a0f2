namespace Vantor.Engine;

/// <summary>
/// The ground on which <see cref="NavAgent"/>s walk: square cells of one unit, each blocked or part of an area with a cost. All ground
/// outside the grid is open.
/// </summary>
/// <param name="origin">The middle of the first cell.</param>
/// <param name="size">The number of cells along x and z.</param>
public sealed class NavGrid(Vector3 origin, Int2 size)
{
    /// <summary>The area number of a cell that nobody may enter.</summary>
    public const int Blocked = -1;

    /// <summary>A point that is moved into a cell stays this close to its middle.</summary>
    const float CellRoom = 0.25f;

    /// <summary>Makes long straight stretches cheaper than stairs.</summary>
    const float TurnCost = 0.4f;

    /// <summary>Fewer cells than this are a pocket between other things, which a walker should not stay in.</summary>
    const int LeastRegion = 10;

    const int AnyRegion = -1;

    static readonly Int2[] steps = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    readonly sbyte[] areas = new sbyte[size.X * size.Y];

    /// <summary>For each cell, whether a wall stands towards the next one along x, and along z.</summary>
    readonly (bool AlongX, bool AlongZ)[] walls = new (bool, bool)[size.X * size.Y];

    readonly float[] costTo = new float[size.X * size.Y];
    readonly int[] cameFrom = new int[size.X * size.Y];
    readonly PriorityQueue<int, float> open = new();

    /// <summary>Open cells between which there is a way have the same number, which is above 0. Blocked cells have 0.</summary>
    readonly int[] regions = new int[size.X * size.Y];
    readonly Dictionary<int, int> regionSizes = [];
    readonly Stack<int> unvisited = new();
    (int Version, int Mask)? regionsAreFor;
    int largestRegion;

    /// <summary>The grid of the scene. Without one, agents walk in straight lines.</summary>
    public static NavGrid? Current { get; set; }

    /// <summary>The cost of crossing a cell of each area. Values below 1 count as 1.</summary>
    public float[] AreaCosts { get; } = new float[32];

    /// <summary>Grows whenever a cell changes.</summary>
    public int Version { get; private set; }

    /// <summary>The area of a cell, from 0 to 31, or <see cref="Blocked"/>.</summary>
    public int this[Int2 cell]
    {
        get => areas[IndexOf(cell)];
        set
        {
            if (this[cell] == value)
                return;
            areas[IndexOf(cell)] = (sbyte)value;
            Version++;
        }
    }

    /// <summary>Puts up or removes the walls of a line along x or z that leads between cells. It takes no cell, but nobody crosses it.</summary>
    public void SetWall(Vector3 from, Vector3 to, bool stands)
    {
        bool runsAlongX = Math.Abs(to.X - from.X) > Math.Abs(to.Z - from.Z);
        var step = runsAlongX ? Vector3.UnitX : Vector3.UnitZ;
        var (start, end) = (Vector3.Min(from, to) + step / 2, Vector3.Distance(from, to));
        for (int i = 0; i < Maths.ToInt(end); i++)
        {
            var cell = CellOf(start + step * i - (runsAlongX ? Vector3.UnitZ : Vector3.UnitX) / 2);
            if (!Contains(cell))
                continue;
            ref var wall = ref walls[IndexOf(cell)];
            if (runsAlongX)
                wall.AlongZ = stands;
            else
                wall.AlongX = stands;
            Version++;
        }
    }

    /// <summary>Whether there is a way between two open points inside the grid.</summary>
    public bool AreConnected(Vector3 from, Vector3 to, int mask)
    {
        var (start, end) = (CellOf(from), CellOf(to));
        if (!Contains(start) || !Contains(end))
            return false;
        FindRegions(mask);
        return regions[IndexOf(start)] != 0 && regions[IndexOf(start)] == regions[IndexOf(end)];
    }

    /// <summary>Whether an agent that may enter the areas of the mask can stand at the point.</summary>
    public bool IsOpen(Vector3 point, int mask) => CellOf(point) is var cell && (!Contains(cell) || IsOpen(cell, mask));

    /// <summary>Finds the point itself when it is open, else the nearest open point within the range, if possible one that is not shut in.</summary>
    public bool Sample(Vector3 point, float range, int mask, out Vector3 found)
    {
        found = point;
        if (IsOpen(point, mask))
            return true;
        FindRegions(mask);
        return NearestInside(point, range, largestRegion, out found) || NearestInside(point, range, AnyRegion, out found);
    }

    /// <summary>The same, but a point in a pocket of a few cells is also replaced when there is better ground near it.</summary>
    public bool SampleWide(Vector3 point, float range, int mask, out Vector3 found)
    {
        FindRegions(mask);
        bool isPocket = Contains(CellOf(point)) && regionSizes.GetValueOrDefault(regions[IndexOf(CellOf(point))]) < LeastRegion;
        return (isPocket && NearestInside(point, range, largestRegion, out found)) || Sample(point, range, mask, out found);
    }

    /// <summary>Fills the list with the corners of the cheapest way along the rows and columns. Returns false when there is none.</summary>
    /// <param name="range">How far from a blocked start the way may begin, and how far from a goal that is blocked or shut in it may end.</param>
    public bool FindPath(Vector3 from, Vector3 to, float range, int mask, List<Vector3> corners)
    {
        corners.Clear();
        bool startsOutside = !Contains(CellOf(from)), endsOutside = !Contains(CellOf(to));
        if (startsOutside && endsOutside && Vector3.Distance(Clamp(from), Clamp(to)) < range)
        {
            corners.Add(to);
            return true;
        }
        if (!Sample(Clamp(from), range, mask, out var start))
            return false;
        FindRegions(mask);
        var (first, goal) = (IndexOf(CellOf(start)), Clamp(to));
        if (regions[IndexOf(CellOf(goal))] != regions[first] && !NearestInside(goal, range, regions[first], out goal))
            return false;
        int last = IndexOf(CellOf(goal));
        if (!Search(first, last, mask))
            return false;

        if (endsOutside)
            corners.Add(to);
        corners.Add(goal);
        for (int after = last, at = cameFrom[last]; at != first; after = at, at = cameFrom[at])
            if (after - at != at - cameFrom[at])
                corners.Add(MiddleOf(CellAt(at)));
        if (start != from)
            corners.Add(start);
        corners.Reverse();
        return true;
    }

    /// <summary>Whether the straight line between two points crosses only open ground.</summary>
    public bool IsClear(Vector3 from, Vector3 to, int mask)
    {
        int count = (int)(Vector3.Distance(from, to) * 3) + 1;
        var before = CellOf(from);
        for (int i = 1; i <= count; i++)
        {
            var cell = CellOf(Vector3.Lerp(from, to, i / (float)count));
            if (Contains(cell) && !IsOpen(cell, mask))
                return false;
            if (cell != before && !IsPassage(before, cell))
                return false;
            before = cell;
        }
        return true;
    }

    /// <summary>Whether no wall separates two cells that touch. A step over a corner needs a way around it.</summary>
    bool IsPassage(Int2 from, Int2 to)
    {
        if (from.X == to.X || from.Y == to.Y)
            return !HasWall(from, to);
        Int2 one = new(to.X, from.Y), other = new(from.X, to.Y);
        return !(HasWall(from, one) || HasWall(one, to)) || !(HasWall(from, other) || HasWall(other, to));
    }

    bool HasWall(Int2 from, Int2 to)
    {
        var lower = new Int2(Math.Min(from.X, to.X), Math.Min(from.Y, to.Y));
        if (!Contains(lower))
            return false;
        var wall = walls[IndexOf(lower)];
        return from.X != to.X ? wall.AlongX : wall.AlongZ;
    }

    bool Search(int first, int last, int mask)
    {
        Array.Fill(costTo, float.MaxValue);
        (costTo[first], cameFrom[first]) = (0, first);
        open.Clear();
        open.Enqueue(first, 0);
        var goal = CellAt(last);
        while (open.TryDequeue(out int at, out _))
        {
            if (at == last)
                return true;
            foreach (var step in steps)
            {
                var cell = CellAt(at) + step;
                if (!Contains(cell) || !IsOpen(cell, mask) || HasWall(CellAt(at), cell))
                    continue;
                int next = IndexOf(cell);
                bool turns = at != first && next - at != at - cameFrom[at];
                float cost = costTo[at] + Math.Max(AreaCosts[areas[next]], 1) + (turns ? TurnCost : 0);
                if (cost >= costTo[next])
                    continue;
                (costTo[next], cameFrom[next]) = (cost, at);
                open.Enqueue(next, cost + Math.Abs(goal.X - cell.X) + Math.Abs(goal.Y - cell.Y));
            }
        }
        return false;
    }

    void FindRegions(int mask)
    {
        if (regionsAreFor == (Version, mask))
            return;
        regionsAreFor = (Version, mask);
        Array.Clear(regions);
        regionSizes.Clear();
        for (int first = 0, mostCells = 0; first < regions.Length; first++)
            if (regions[first] == 0 && IsOpen(CellAt(first), mask) && FillRegion(first, mask) is var cells && cells > mostCells)
                (largestRegion, mostCells) = (regions[first], cells);
    }

    /// <summary>Numbers all cells that can be reached from one, and returns how many they are.</summary>
    int FillRegion(int first, int mask)
    {
        int count = 0;
        regions[first] = first + 1;
        unvisited.Push(first);
        for (; unvisited.TryPop(out int at); count++)
            foreach (var step in steps)
            {
                var cell = CellAt(at) + step;
                if (!Contains(cell) || regions[IndexOf(cell)] != 0 || !IsOpen(cell, mask) || HasWall(CellAt(at), cell))
                    continue;
                regions[IndexOf(cell)] = regions[first];
                unvisited.Push(IndexOf(cell));
            }
        regionSizes[first + 1] = count;
        return count;
    }

    bool NearestInside(Vector3 point, float range, int region, out Vector3 found)
    {
        var (middle, reach, room) = (CellOf(point), (int)MathF.Ceiling(range), new Vector3(CellRoom, 0, CellRoom));
        float best = float.MaxValue;
        found = point;
        for (int x = middle.X - reach; x <= middle.X + reach; x++)
            for (int y = middle.Y - reach; y <= middle.Y + reach; y++)
            {
                var cell = new Int2(x, y);
                int its = Contains(cell) ? regions[IndexOf(cell)] : 0;
                if (its == 0 || (region != AnyRegion && its != region))
                    continue;
                var near = Vector3.Clamp(point, MiddleOf(cell) - room, MiddleOf(cell) + room);
                float distance = Vector3.Distance(near, point);
                if (distance <= range && distance < best)
                    (best, found) = (distance, near);
            }
        return best <= range;
    }

    Vector3 Clamp(Vector3 point) =>
        Contains(CellOf(point)) ? point : Vector3.Clamp(point, origin, MiddleOf(size - Int2.One));

    bool IsOpen(Int2 cell, int mask) => this[cell] is var area && area != Blocked && (mask & 1 << area) != 0;
    bool Contains(Int2 cell) => (uint)cell.X < (uint)size.X && (uint)cell.Y < (uint)size.Y;
    int IndexOf(Int2 cell) => cell.Y * size.X + cell.X;
    Int2 CellAt(int index) => new(index % size.X, index / size.X);
    Int2 CellOf(Vector3 point) => new(Maths.ToInt(point.X - origin.X), Maths.ToInt(point.Z - origin.Z));
    Vector3 MiddleOf(Int2 cell) => origin + new Vector3(cell.X, 0, cell.Y);
}
