namespace Cloverfold.Tests;
using System.Linq;
public class TempSolver
{
    static int Settle(BoltsLevel b, int extra)
    {
        int calm = 0, n = 0;
        while (calm < 15 + extra && n < 200 + extra)
        {
            World2D.Step(); n++;
            foreach (var i in b.irons) if (i.IsOnBoard && i.Transform.Position.Y < -6) { i.isDead = true; i.SceneObject.SetActive(false); }
            calm = Workbench.IsCalm(b) ? calm + 1 : 0;
        }
        return n;
    }
    [PlayTest(WithGameContent = true)]
    [InlineData(0)] [InlineData(1)] [InlineData(2)] [InlineData(3)]
    public void Solve(int part)
    {
        var names = System.IO.File.ReadAllText("/tmp/screws-todo").Split(' ', StringSplitOptions.TrimEntries);
        foreach (var name in names.Where((_, i) => i % 4 == part))
        {
            var w = new Workbench(name); var b = w.Board;
            var start = new UnDoBoard(); start.Remember(b);
            var rnd = new Random(1); var wins = new List<List<(Hole, Hole)>>(); int tries = 0;
            var clock = System.Diagnostics.Stopwatch.StartNew();
            while (tries < 120 && clock.Elapsed.TotalSeconds < 8)
            {
                tries++; start.Restore(b); var moves = new List<(Hole, Hole)>();
                while (moves.Count < 26 && b.HaveIrons > 0)
                {
                    var live = b.irons.Where(i => i.IsOnBoard).Select(i => i.SceneObject.Get<Polygon2D>()).ToList();
                    var from = b.holes.Where(h => !h.IsFree && live.Any(s => s.Distance(h.Point) < 0.19f) && (moves.Count == 0 || moves[^1].Item2 != h)).ToList();
                    var to = b.holes.Where(h => h.CanInsertScrew && live.All(s => s.Distance(h.Point) > 0.22f)).ToList();
                    if (to.Count == 0) to = b.holes.Where(h => h.CanInsertScrew && live.All(s => s.Distance(h.Point) > 0.22f || !s.Body.IsDynamic)).ToList();
                    if (from.Count == 0 || to.Count == 0) break;
                    var f = from.MaxBy(h => rnd.NextDouble() + 0.5 * live.Count(s => s.Body.IsDynamic && s.Distance(h.Point) < 0.19f));
                    var t = to.MaxBy(h => rnd.NextDouble() + h.Point.Y * 0.15);
                    b.Touch(f.Point); b.Touch(t.Point); moves.Add((f, t)); Settle(b, 0);
                }
                if (b.HaveIrons == 0) wins.Add(moves);
            }
            var best = wins.OrderBy(m => m.Count).Take(14).FirstOrDefault(m => Enumerable.Range(0, 8).All(k =>
            {
                start.Restore(b);
                foreach (var (f, t) in m) { b.Touch(f.Point); b.Touch(t.Point); if (!f.IsFree) { Screw.Current = null; return false; } Settle(b, k < 4 ? k - 1 : k * k - 10); }
                return b.HaveIrons == 0;
            }));
            System.IO.File.AppendAllText($"/tmp/screws-out-{part}", $"{name} {wins.Count * 100 / tries}%/{tries} avg{(wins.Count > 0 ? wins.Average(m => m.Count) : 0):0} n{best?.Count} | {string.Join(' ', (best ?? []).Select(m => m.Item1.ObjectName + "-" + m.Item2.ObjectName))}\n");
            EngineObject.DestroyNow(b.SceneObject);
        }
    }
}
