/*
 * Checks that a SpriteText replaces names such as :coin: by placeholder signs and draws pictures
 * over them. Open writes the list of names and signs, builds the text and runs a frame. Pictures
 * then counts the quads of the MeshImage below the text, or gives 0 if there is none.
 */
namespace Cloverfold.Tests;

public class SpriteTextTests
{
    static SpriteText Open(string text)
    {
        Content.Open("settings/EmojiData.yaml", """
            !EmojiData
            emojisList:
              - { name: ":egg:", rect: 0 0 0.5 0.5 }
              - { name: ":coin:", rect: 0.5 0 0.5 0.5 }
              - { name: ":nail:", rect: 0 0.5 0.5 0.5 }
            specialSymbols: [ ◆, ◇ ]
            """, "text.yaml", $$"""
            Canvas: {}
            children: { Text: { rect: { size: 600 40 }, SpriteText: { text: "{{text}}" } } }
            """);
        var made = AssetStore.Load<SceneObject>("text").Clone(null, active: true).GetBelow<SpriteText>();
        Assert.Equal("", Content.Told);
        GameLoop.Frame(0.02f);
        return made;
    }

    static int Pictures(Text text) => text.SceneObject.GetBelow<MeshImage>() is var pictures && pictures == null ? 0 : Count(pictures);

    /// <summary>
    /// The counter only gets a number when the mesh is built again, hence the frame. It is removed
    /// at once so that a copy of the text doesn't take it along; its field can still be read
    /// afterwards.
    /// </summary>
    static int Count(MeshImage pictures)
    {
        var counted = pictures.SceneObject.Add<Counter>();
        GameLoop.Frame(0.02f);
        EngineObject.DestroyNow(counted);
        return counted.Quads;
    }

    public class Counter : MeshEffect
    {
        public int Quads;

        /// <summary>
        /// Each picture is a quad of four corners.
        /// </summary>
        public override void ModifyMesh(VertexBuffer mesh) => Quads = mesh.Count / 4;
    }

    [PlayTest]
    public void Names_become_pictures()
    {
        var text = Open("Give 2 :coin: and :egg: for :coin:");
        // Placeholder characters are assigned in the order of the list.
        Assert.Equal("Give 2 ◇ and ◆ for ◇", text.text);
        Assert.Equal(3, Pictures(text));
        // The text already has its pictures when it is cloned, and the copy must use the ones it
        // got and not add a second set.
        var copy = text.SceneObject.Clone(text.Transform.Parent).Get<SpriteText>();
        GameLoop.Frame(0.02f);
        Assert.Equal(3, Pictures(copy));
        Assert.Single(copy.SceneObject.GetAllBelow<MeshImage>());
        text.text = "Nothing";
        GameLoop.Frame(0.02f);
        Assert.Equal(0, Pictures(text));
    }

    [PlayTest]
    public void Names_without_a_free_sign_stay()
    {
        // There are three names but only two signs, so the last name stays as written, though
        // three quads are still drawn.
        var text = Open(":egg: :coin: :nail:");
        Assert.Equal("◆ ◇ :nail:", text.text);
        Assert.Equal(3, Pictures(text));
    }
}
