/*
 * Measures one ray cast into a grid of 2,000 boxes, 50 to a row, after every tenth box has moved.
 */
namespace Cloverfold.Bench;

static class Pointers
{
    [Figure("ray among 2,000 hit shapes, 200 of them moving", 0.1, "ms")]
    static double Ray()
    {
        var shapes = new List<HitBox>();
        for (int i = 0; i < 2000; i++)
        {
            var thing = new SceneObject("thing");
            thing.Transform.Position = new(i % 50 * 2, 0, i / 50 * 2);
            thing.Transform.LocalEuler = new(0, i, 0);
            shapes.Add(thing.Add<HitBox>());
        }
        var hits = new Hit[16];
        int rays = 0;
        return Median.Run(5000, () =>
        {
            // The moves are timed together with the ray.
            for (int i = 0; i < 200; i++)
                shapes[i * 10].Transform.Position += new Vector3(0.01f, 0, 0);
            // The ray falls at 45 degrees from height 50 and reaches height 0 at z 10, among the
            // boxes.
            rays += Picking.Raycast(new(new(rays % 90, 50, -40), new(0, -1, 1)), hits);
        }) * 1000;
    }
}
