/*
 * Checks when the hooks of components run as objects are made, switched on and off, stepped and
 * released. Witness notes each hook in one shared text, after the object's name if it has one, and
 * Take returns that text and empties it. Its Then is called with the hook's name, which lets a
 * test throw, move or release things from within a hook. Every object hangs below top, which
 * Dispose releases.
 */
namespace Ostrel.Engine.Tests;

public sealed class HookTests : IDisposable
{
    private readonly SceneObject top = new("top");

    public HookTests() => Witness.Take();

    public void Dispose()
    {
        top.ReleaseNow();
        // Releasing top makes the witnesses note their last hooks, so the text is emptied after it
        // and not before.
        Witness.Take();
    }

    [Fact]
    public void HooksRunInOrder()
    {
        new SceneObject("", top).Add<Witness>();
        // Both hooks run within Add, before any frame; started waits for the first frame.
        Assert.Equal("created enabled", Witness.Take());
        Frame.Step(0.02f);
        Assert.Equal("started update late", Witness.Take());
        Frame.Step(0.02f);
        Assert.Equal("update late", Witness.Take());
        top.ReleaseNow();
        Assert.Equal("disabled destroyed", Witness.Take());
    }

    [Fact]
    public void HooksWaitForTheTreeToBecomeActive()
    {
        top.Active = false;
        var witness = new SceneObject("", top).Add<Witness>();
        Frame.Step(0.02f);
        Assert.Equal("", Witness.Take());

        witness.Enabled = false;
        top.Active = true;
        // The component was off when its tree came on, so it is created but not yet enabled.
        Assert.Equal("created", Witness.Take());
        witness.Enabled = true;
        Assert.Equal("enabled", Witness.Take());

        // Switched off before its first frame, it starts when it next gets one.
        top.Active = false;
        Frame.Step(0.02f);
        top.Active = true;
        Frame.Step(0.02f);
        Assert.Equal("disabled enabled started update late", Witness.Take());
    }

    [Fact]
    public void ActivationReachesWhatIsOnBelow()
    {
        var shown = new SceneObject("shown", top);
        var hidden = new SceneObject("hidden", top) { Active = false };
        shown.Add<Witness>();
        hidden.Add<Witness>();
        new SceneObject("below", hidden).Add<Witness>();
        top.Active = false;
        Assert.Equal("shown:created shown:enabled shown:disabled", Witness.Take());
        hidden.Active = true;
        // Being on itself isn't enough while top is off.
        Assert.Equal("", Witness.Take());
        top.Active = true;
        // Parents come before their children. Shown was created before and is only enabled again.
        Assert.Equal("shown:enabled hidden:created hidden:enabled below:created below:enabled", Witness.Take());
    }

    [Fact]
    public void AFailingHookEndsOnlyItself()
    {
        var failing = new SceneObject("failing", top).Add<Witness>();
        // Set after Add, so created and enabled have already passed without failing.
        failing.Then = hook => throw new InvalidOperationException(hook);
        new SceneObject("next", top).Add<Witness>();
        Witness.Take();
        Frame.Step(0.02f);
        // Hooks go in rounds: each component gets one hook before any gets the next, and a failure
        // stops neither the round nor the failing component's later hooks.
        Assert.Equal("failing:started next:started failing:update next:update failing:late next:late", Witness.Take());
        Assert.Equal(["InvalidOperationException: started", "InvalidOperationException: update", "InvalidOperationException: late"], Faults.Take());
        // Without this the hooks that run when top is released would throw as well.
        failing.Then = null;
    }

    [Fact]
    public void ReleaseWaitsForTheEndOfTheFrame()
    {
        var thing = new SceneObject("", top);
        var witness = thing.Add<Witness>();
        // Only marks the object: it stays alive below its parent and gets its whole frame before
        // it goes.
        thing.Release();
        Assert.True(thing.Alive());
        Assert.Same(top, thing.Parent);
        Frame.Step(0.02f);
        Assert.Equal("created enabled started update late disabled destroyed", Witness.Take());
        Assert.False(thing.Alive());
        Assert.False(witness.Alive());
        Assert.Empty(top.Children);
    }

    [Fact]
    public void OneComponentCanGoAlone()
    {
        var thing = new SceneObject("", top);
        var witness = thing.Add<Witness>();
        witness.ReleaseNow();
        Assert.Equal("created enabled disabled destroyed", Witness.Take());
        Assert.True(thing.Alive());
        Assert.Null(thing.Get<Witness>());
    }

    [Fact]
    public void TheLastHookMayDestroyTheObjectAndRunsOnce()
    {
        var thing = new SceneObject("", top);
        var witness = thing.Add<Witness>();
        witness.Then = hook =>
        {
            if (hook == "destroyed")
            {
                // The object is released while its component is still being released. The
                // component must not be taken a second time, so destroyed is noted once.
                thing.ReleaseNow();
            }
        };
        witness.ReleaseNow();
        Assert.Equal("created enabled disabled destroyed", Witness.Take());
        Assert.False(thing.Alive() || witness.Alive());
    }

    [Fact]
    public void WhatNeverLivedHasNoLastHook()
    {
        var thing = new SceneObject("", top) { Active = false };
        thing.Add<Witness>();
        thing.ReleaseNow();
        // The object was never active, so created never ran, and destroyed must not run without
        // it.
        Assert.Equal("", Witness.Take());
        Assert.False(thing.Alive());
    }

    [Fact]
    public void ADyingTreeSparesWhatItsHooksMoveOut()
    {
        var dying = new SceneObject("dying", top);
        var saved = new SceneObject("saved", dying);
        dying.Add<Witness>().Then = hook =>
        {
            if (hook == "disabled")
            {
                // Moved during the first hook of the release, the object is no longer below the
                // dying one when its turn would come. It stays active throughout, so it notes no
                // hook.
                saved.Parent = top;
            }
        };
        saved.Add<Witness>();
        Witness.Take();
        dying.ReleaseNow();
        Assert.Equal("dying:disabled dying:destroyed", Witness.Take());
        Assert.True(saved.Alive());
        Assert.True(saved.ActiveInTree);
        Assert.Equal([saved], top.Children);
    }

    [Fact]
    public void ADyingTreeTakesAlongWhatItsHooksBringIn()
    {
        var dying = new SceneObject("dying", top);
        var late = new SceneObject("late", top).Add<Witness>();
        Witness? added = null;
        dying.Add<Witness>().Then = hook =>
        {
            if (hook != "destroyed")
            {
                return;
            }

            // Even after the last hook of the dying object, what is put below it must go too. The
            // component added here is released without having run a hook.
            late.Object.Parent = dying;
            added = dying.Add<Witness>();
        };
        Witness.Take();
        dying.ReleaseNow();
        Assert.Equal("dying:disabled dying:destroyed late:disabled late:destroyed", Witness.Take());
        Assert.False(late.Alive() || added.Alive());
    }

    [Fact]
    public void AnObjectMayDestroyItselfOrItsParentInAHook()
    {
        var parent = new SceneObject("parent", top);
        var child = new SceneObject("child", parent).Add<Witness>();
        new SceneObject("other", parent).Add<Witness>();
        child.Then = hook =>
        {
            if (hook == "update")
            {
                // Releases the parent in the middle of the update round. The other child then gets
                // neither update nor late, and all are disabled before the first is destroyed.
                parent.ReleaseNow();
            }
        };
        Witness.Take();
        Frame.Step(0.02f);
        Assert.Equal("child:started other:started child:update child:disabled other:disabled child:destroyed other:destroyed", Witness.Take());
        // A released object can still be asked for its name.
        Assert.Equal("child", child.Name);
    }
}
