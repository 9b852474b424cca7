namespace Ostrel.Engine;

/// <summary>All tweens below an object, or those of one group, as events of template files play them: "Tweens.Restart 2".</summary>
internal sealed class Tweens(SceneObject tree)
{
    public void Play() => Tween.PlayAll(tree);
    public void Play(int group) => Tween.PlayAll(tree, group: group);
    public void PlayBack() => Tween.PlayAll(tree, forward: false);
    public void PlayBack(int group) => Tween.PlayAll(tree, forward: false, group);
    public void Restart() => Tween.RestartAll(tree);
    public void Restart(int group) => Tween.RestartAll(tree, group);
}
