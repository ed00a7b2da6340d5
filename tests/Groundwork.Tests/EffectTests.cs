namespace Groundwork.Tests;

public class EffectTests
{
    [Fact]
    public void Effects_report_their_length_and_end() => Fresh.Run(static () =>
    {
        var effect = UIEffects.Read("Test", """
            <effect size="100 100">
              <image name="Sign" texture="glow" size="40 40"><UIEffectMovement scale="0 0, 0.5 2" x="0 0, 1 30"/></image>
              <sparks amount="5" rate="10" lasts="0.5" life="0.2 0.4"/>
            </effect>
            """).Copy(PointerTests.CreateCanvas().At);
        var (sparks, animation) = (effect.FindBelow<UIParticles>()!, effect.FindBelow<UIAnimation>()!);
        Assert.Equal((.9f, 1), (sparks.Duration, animation.Length));
        var play = new UITestDriver().Wait(.15);
        Assert.Equal(6, sparks.Count);
        play.Wait(.35);
        Assert.Equal((2, 15), (effect.Find("Sign")!.At.Scale.X, MathF.Round(effect.Find("Sign")!.At.LocalPosition.X)));
        play.Wait(.55);
        Assert.True(sparks.Done && animation.Done && sparks.Count == 0);
        effect.Active = false;
        effect.Active = true;
        Assert.False(sparks.Done || animation.Done);
        Assert.Equal(0, effect.Find("Sign")!.At.LocalPosition.X);
    });

    [Fact]
    public void Animation_states_follow_each_other_and_can_be_entered() => Fresh.Run(static () =>
    {
        var effect = UIEffects.Read("Test", """
            <effect>
              <UIAnimation states="open 0.5 idle, idle 2 loop, shut 1"/>
              <image name="Lid" size="40 40"><UIEffectMovement state="open" turn="0 0, 0.5 90"/><PlaneMoves/></image>
              <image name="Wheel" size="40 40"><UIEffectMovement state="idle" turn="0 0, 2 180"/></image>
            </effect>
            """).Copy(PointerTests.CreateCanvas().At);
        var animation = effect.Get<UIAnimation>()!;
        var play = new UITestDriver().Wait(.25);
        Assert.Equal(("open", 45), (animation.Current, MathF.Round(effect.Find("Lid")!.At.LocalAngles.Z)));
        play.Wait(4);
        Assert.Equal("idle", animation.Current);
        // After a month it still turns smoothly.
        animation.Play("idle", 1_000_000);
        play.Wait(1);
        Assert.Equal(90, effect.Find("Wheel")!.At.LocalAngles.Z, .1f);
        animation.Play("shut", .99f);
        animation.Play("nothing");
        Assert.Equal(("shut", false), (animation.Current, animation.Done));
        play.Run();
        Assert.True(animation.Done);
    });

    [Fact]
    public void The_stand_in_for_a_missing_effect_pulses() => Fresh.Run(static () =>
    {
        var effect = UIEffects.StandIn("Effect_Unknown").Copy(PointerTests.CreateCanvas().At);
        Assert.Equal(.9f, effect.Get<UIAnimation>()!.Length);
        new UITestDriver().Run(5);
        Assert.True(effect.FindBelow<UIParticles>()!.Count > 0);
        Assert.Null(HitSearch.FindFirst(new(667, 375)));
    });

    [Fact]
    public void Every_effect_file_loads_without_a_warning() => Fresh.Run(static () =>
    {
        var warnings = new Complaints();
        foreach (var file in AssetFolder.FindFiles("effects", ".xml"))
        {
            if (AssetFolder.ReadXml(file).Name.LocalName != "effect") continue;
            var effect = UIEffects.Read(file, AssetFolder.ReadXml(file).ToString());
            Assert.True(effect.FindBelow<UIAnimation>(true)?.Length > 0 || effect.FindBelow<UIParticles>(true)?.Duration > 0, file);
        }
        Assert.Empty(warnings);
    });
}
