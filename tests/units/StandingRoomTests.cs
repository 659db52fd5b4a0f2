namespace Cloverfold.Tests;

public class StandingRoomTests
{
    [PlayTest(WithGameContent = true)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void Guests_neighbours_and_finds_stand_apart_on_open_ground_wherever_the_hen_house_is_put(int seed)
    {
        Dice.Seed(seed);
        Gate.Open();
        var coop = Valley.Create("coop", Gate.Guests[0].Position);
        Assert.InRange(Vector3.Distance(coop.Position, Gate.Guests[0].Position), 0, 4);
        Shortcuts.MarkEarlier(Story.Quest("over-the-brook"));
        Valley.Reopen();
        Gate.WaitForGuests(2);
        Play.Wait(6);
        for (var look = 0; look < 20; look++)
        {
            Play.Wait(1);
            List<Transform> people = TownUnit.Units.FindAll(static unit => !unit.IsMoving && unit.View.Entity is not EntityAnimal).ConvertAll(static unit => unit.Transform);
            List<Transform> standing = [.. people, .. ClickerObject.Existing.ConvertAll(static find => find.Transform)];
            foreach (var one in standing)
            {
                Assert.True(Map.Instance[one.Position]?.GetObject() == null, $"{one.ObjectName} stands in a building at {one.Position}.");
                Assert.All(SceneObject.All<KeepsRoom>(), truck => Assert.True(Vector3.Distance(truck.Transform.Position, one.Position) > 0.7f, $"{one.ObjectName} stands at the truck."));
                Assert.All(standing, other => Assert.True(other == one || Vector3.Distance(other.Position, one.Position) > 0.7f,
                    $"{one.ObjectName} and {other.ObjectName} stand at {one.Position}."));
            }
        }
        Play.Look("crowd");
        Assert.Equal(2, Gate.Guests.Count);
        Assert.True(ClickerObject.Existing.Count > 2);
    }

    [PlayTest(WithGameContent = true)]
    public void The_eggs_do_not_lie_over_the_wish_of_a_guest_who_came_before_them()
    {
        Farm.Open();
        Story.Reach("over-the-brook");
        foreach (var area in SceneObject.All<ClickerArea>())
            area.SceneObject.SetActive(false);
        foreach (var find in ClickerObject.Existing.ToArray())
            EngineObject.Destroy(find.SceneObject);
        var yard = (EntityYard)Valley.Create("coop", new(-7, 0, 7));
        yard.Units.ForEach(static hen => hen.jobs.AddJob(hen.jobs.RecipeList[0]));
        Farm.Give("bread", 12);
        Player.Current.level = 4;
        Gate.WaitForGuests(2);
        Play.Wait(16);

        Farm.Skip(400);
        Play.Wait(1.5f);

        Play.Look("eggs and guests");
        Assert.NotEmpty(Gate.Guests);
        foreach (var guest in Gate.Guests)
            Assert.All(yard.Units, hen => Assert.True(Vector2.Distance(World.OnScreen(guest.BubbleNode.Transform.Position),
                World.OnScreen(hen.ViewObjectTransform.Find("Picture/Product/Sign").Position)) > 45, $"{guest.name} stands at {guest.Position}."));
    }
}
