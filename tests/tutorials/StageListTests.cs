namespace Cloverfold.Tests;

public class StageListTests
{
    const string Phrases = """
        !Phrases
        phrases:
          do $id: !NotingStage { id: $id }
          await $id: !NotingStage { id: $id, waits: true }
          do $first and $second: [ do $first, do $second ]
          steps: !TutorialPrefab { Stages: [ $steps ] }
          first of: !TutorialParallel { AnyIsFine: true, Stages: [ $steps ] }
          all of: !TutorialParallel { Stages: [ $steps ] }
          label $name: !TutorialActionExecute { customName: $name }
          go to $name: !TutorialActionGoTo { label: $name }
          lock: !TutorialActionInterlock
          unlock: !TutorialActionInterlock { isRelease: true }
          cue: !TutorialActionConditionsEnd
        """;

    static void Open(params string[] files)
    {
        Content.Open(["phrases.yaml", Phrases, .. files]);
        StartServices();
        StartPlayer();
    }

    [PlayTest]
    [InlineData("do a and b, do c", "", "a /a b /b c /c", false)]
    [InlineData("steps: [ do a, steps: [] ], do b", "", "a /a b /b", false)]
    [InlineData("do a: { waits: true }, do b", "", "a", true)]
    [InlineData("do a: { throws: true }, do b", "", "a /a b /b", false)]
    [InlineData("steps: [ await a, await b, do c ]", "b a", "a /a c /c", false)]
    [InlineData("await a, await b, do c", "b a", "a /a b", true)]
    [InlineData("first of: [ steps: [ await a ], steps: [ await b ] ], do c", "b", "a b /b /a c /c", false)]
    [InlineData("first of: [ steps: [ do a ], steps: [ await b ] ], do c", "", "a /a /b c /c", false)]
    [InlineData("all of: [ steps: [ await a ], steps: [ await b ] ], do c", "b", "a b /b", true)]
    [InlineData("all of: [ steps: [ await a ], steps: [ await b ] ], do c", "b a", "a b /b /a c /c", false)]
    [InlineData("go to out, do a, label out, do b", "", "b /b", false)]
    [InlineData("label again, steps: [ do a, await b ], go to again", "b", "a /a b /b a /a b", true)]
    [InlineData("steps: [ go to out, do a ], do b, label out, do c", "", "c /c", false)]
    [InlineData("!TutorialConditionTargetNumber {}, !TutorialConditionCustomParameter {}, do a", "", "a /a", false)]
    [InlineData("do a, !TutorialConditionTargetNumber { CheckType: More }, do b", "", "a /a", true)]
    [InlineData("do a, !TutorialConditionCustomParameter { parameterNeeded: snow }, do b", "", "a /a", true)]
    public void Stages_run_in_the_order_of_their_lists(string script, string finished, string expected, bool isStillPlaying)
    {
        Open();
        var lesson = Lessons.Begin(script);
        foreach (var id in Phrase.Split(finished))
            NotingStage.Find(id).Finish();
        Assert.Equal((expected, isStillPlaying), (NotingStage.Told, lesson.IsPlaying()));
    }

    [PlayTest]
    public void A_list_that_waits_at_its_end_runs_added_stages_and_drops_them_afterwards()
    {
        Open();
        var lesson = Lessons.Begin("!Guide { Stages: [ do a ] }, do z");
        var guide = (Guide)lesson.Stage;
        var added = guide.AddStage<NotingStage>();
        added.id = "b";
        guide.TryContinue();
        Assert.Equal("a /a b /b", NotingStage.Told);

        guide.TryContinue();
        Play.Frames(1);
        Assert.Equal("a /a b /b z /z", NotingStage.Told);
        Assert.Single(guide.Stages);
        Assert.True(added == null);
    }

    [PlayTest]
    public void A_delayed_completion_does_not_end_a_later_stage()
    {
        Open();
        var lesson = Lessons.Begin("steps: [ await a, await b, do c ]");
        NotingStage.Find("a").FinishIn(1);
        ((TutorialPrefab)lesson.Stage).StateChange(NotingStage.Find("b"));
        Play.Wait(2);
        Assert.Equal("a /a b", NotingStage.Told);
    }

    [PlayTest]
    public void A_lesson_counts_and_blocks_saving_only_from_its_cue_on()
    {
        Open();
        var lesson = Lessons.Make("await a, cue, steps: [ do b, await c ]", "Milk", "Once");
        Restart().Save(false);
        Restart();
        Assert.True(lesson.IsPlaying());

        NotingStage.Find("a").Finish();
        Assert.Contains("TutorialsBlocked: Milk", Player.GetSaveBlockerList());
        Player.Current.Save(false);
        Restart();
        NotingStage.Notes.Clear();
        NotingStage.Find("a").Finish();
        NotingStage.Find("c").Finish();
        Assert.Equal("/a b /b c /c", NotingStage.Told);

        Player.Current.Save(false);
        Assert.Equal("""{"Milk":1}""", Tutorials.Current.Serialize().ToJson());
        Restart();
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest]
    public void A_waiting_lesson_that_is_switched_off_is_not_counted_as_played()
    {
        Open();
        var lesson = Lessons.Begin("await a, cue");
        lesson.SceneObject.SetActive(false);
        Assert.Equal((false, 0), (lesson.IsPlaying(), Tutorials.PlayCount(lesson)));
    }

    [PlayTest]
    public void The_lock_goes_to_the_next_waiting_lesson_however_its_holder_lets_go()
    {
        Open();
        Lessons.Begin("lock, await a, unlock, await rest", "A");
        var gone = Lessons.Begin("lock, do never", "Gone");
        var second = Lessons.Begin("lock, await b", "B");
        Lessons.Begin("lock, do c", "C");
        gone.Stop();
        NotingStage.Find("a").Finish();
        Assert.Equal("a /a b rest", NotingStage.Told);
        EngineObject.DestroyNow(second.SceneObject);
        Assert.Equal("a /a b rest /b c /c", NotingStage.Told);
    }

    [PlayTest]
    public void A_lesson_can_start_another_one_when_it_is_stopped_half_way()
    {
        Open("after.yaml", "Tutorial: { SavegameKey: after, Stages: [ do b ] }");
        AssetStore.Load<SceneObject>("after").Clone(null);
        var lesson = Lessons.Begin("!TutorialActionExecuteOnEnd { Actions: after }, await a");
        Assert.NotEqual("", Player.GetSaveBlockerList());
        lesson.Stop();
        Assert.Equal("a /a b /b", NotingStage.Told);
        lesson.Begin();
        lesson.Stop();
        Assert.Equal("a /a b /b a /a b /b", NotingStage.Told);
    }

    [PlayTest]
    public void A_weak_lesson_lets_the_game_save()
    {
        Open();
        Lessons.Begin("await a, !TutorialActionSetWeak {}, await b");
        Assert.NotEqual("", Player.GetSaveBlockerList());
        NotingStage.Find("a").Finish();
        Assert.Equal("", Player.GetSaveBlockerList());
    }

    [PlayTest]
    public void A_trigger_lets_a_lesson_go_on_once()
    {
        Open();
        var lesson = Lessons.Begin("!TutorialOnTrigger { trigger: !PlayerLevelUpActionTrigger {} }, await a");
        Assert.IsType<TutorialOnTrigger>(lesson.Stage);
        Player.Current.level = 2;
        Player.Current.level = 3;
        Assert.Equal("a", NotingStage.Told);
    }

    [PlayTest]
    public void A_graph_waits_for_the_lesson_that_it_starts_also_for_an_empty_one()
    {
        Open();
        Written.Object("""
            Tutorial: { SavegameKey: played, Stages: [ await a ] }
            GraphRunner: { graph: { nodes: [ !OnGraphStart {}, !PlayTutorial {}, !NoteAction { Text: over } ] } }
            """);
        Play.Frames(3);
        Assert.Equal(("a", ""), (NotingStage.Told, Written.Notes));
        NotingStage.Find("a").Finish();
        Play.Frames(2);
        Assert.Equal("over", Written.Notes);

        Written.Object("""
            Tutorial: { SavegameKey: empty }
            GraphRunner: { graph: { nodes: [ !OnGraphStart {}, !PlayTutorial {}, !NoteAction { Text: empty } ] } }
            """);
        Play.Frames(2);
        Assert.Equal("over empty", Written.Notes);
    }

    [PlayTest]
    public void Mistakes_in_a_script_are_reported_with_their_line()
    {
        Content.Open("phrases.yaml", Phrases + "\n  await $name: !NotingStage { wiats: true }",
            "scene.yaml", "children: { Interface: { children: { Shop: {} } } }",
            "lesson.yaml", """
            Tutorial:
              AutoStart: Once
              Stages:
                - awiat it
                - do a: { wait: true }
                - steps
                - go to nowhere
                - !TutorialActionSetUITarget { objectPath: [ Interface/Shop, scene/Interface/Shop, Interface/Barn ] }
            """);
        var problems = ContentChecks.Run().ConvertAll(problem => problem.ToString());
        foreach (var (place, words) in (ReadOnlySpan<(string, string)>)[("lesson.yaml:2:", "needs a SavegameKey"), ("lesson.yaml:4:", "no phrase like 'awiat it'"),
            ("lesson.yaml:5:", "did you mean waits"), ("lesson.yaml:6:", "needs a colon"), ("lesson.yaml:7:", "no label 'nowhere'"),
            ("lesson.yaml:8:", "'Interface/Barn'"), ("phrases.yaml:14:", "reads like"), ("phrases.yaml:14:", "no field 'wiats'")])
            Assert.True(problems.RemoveAll(problem => problem.StartsWith(place) && problem.Contains(words)) == 1, $"{words}:\n{string.Join('\n', problems)}");
        Assert.Empty(problems);
    }

    public class Guide : TutorialPrefab
    {
        protected override StateRes OnStageChangedLast() => StateRes.Stop;
    }
}
