/*
 * Checks how reports of keys, pointer, wheel and fingers become what a frame shows. Reports only
 * gather until Frame.Step takes them over, so each check of a new state follows a step. Input is
 * static and shared by the tests, which is why each of them ends with everything let go.
 */
namespace Ostrel.Engine.Tests;

public class InputTests
{
    [Fact]
    public void AFrameShowsWhatWasReportedBeforeIt()
    {
        Input.ReportPointer(new Vector2(10, 20));
        Input.ReportKey(Key.MouseLeft, true);
        Input.ReportKey(Key.A, true);
        // Pressed and let go between two frames, the key must still show as both down and up in
        // the next one, without being held.
        Input.ReportKey(Key.A, false);
        Input.ReportWheel(1);
        Input.ReportWheel(2);
        Assert.False(Input.IsHeld(Key.MouseLeft));

        Frame.Step(0.02f);
        Assert.True(Input.WentDown(Key.MouseLeft) && Input.IsHeld(Key.MouseLeft));
        Assert.True(Input.WentDown(Key.A) && Input.WentUp(Key.A) && !Input.IsHeld(Key.A));
        // Turns of the wheel within a frame add up: 1 + 2.
        Assert.Equal(3, Input.Wheel);
        // The held mouse button shows as touch 0, with the place where it began before the place
        // where it is now.
        Assert.Equal(new Touch(0, new Vector2(10, 20), new Vector2(10, 20), true, false), Assert.Single(Input.Touches));

        // A second report of a button that is already held, as a repeating key gives, is no new
        // press.
        Input.ReportKey(Key.MouseLeft, true);
        Input.ReportPointer(new Vector2(11, 20));
        Frame.Step(0.02f);
        Assert.False(Input.WentDown(Key.MouseLeft));
        Assert.Equal(new Touch(0, new Vector2(10, 20), new Vector2(11, 20), false, false), Assert.Single(Input.Touches));

        Input.ReportKey(Key.MouseLeft, false);
        // The touch is shown once more as lifted and is gone a frame later.
        Frame.Step(0.02f);
        Assert.True(Assert.Single(Input.Touches).WentUp);
        Frame.Step(0.02f);
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void WhoLetsGoAndMovesOnWithinAFrameHasLetGoWhereHeDid()
    {
        Input.ReportPointer(new Vector2(10, 20));
        Input.ReportKey(Key.MouseLeft, true);
        Frame.Step(0.02f);
        Input.ReportPointer(new Vector2(50, 60));
        Input.ReportKey(Key.MouseLeft, false);
        // This move comes after the release, so it is held back for a frame. Otherwise the release
        // would seem to happen at 90, 20.
        Input.ReportPointer(new Vector2(90, 20));
        Frame.Step(0.02f);
        Assert.Equal(new Vector2(50, 60), Input.Pointer);
        Frame.Step(0.02f);
        Assert.Equal(new Vector2(90, 20), Input.Pointer);
    }

    [Fact]
    public void TheFirstFingerPointsAndPressesAsTheMouseDoesUntilItIsLifted()
    {
        Input.ReportTouch(1, new Vector2(10, 20), true);
        Frame.Step(0.02f);
        Assert.True(Input.WentDown(Key.MouseLeft));
        Input.ReportTouch(2, new Vector2(90, 90), true);
        // A null reports a move only, where true puts the finger down and false lifts it. The
        // second finger, put down just before, moves neither pointer nor button.
        Input.ReportTouch(1, new Vector2(30, 20), null);
        Frame.Step(0.02f);
        Assert.Equal((new Vector2(30, 20), true, false), (Input.Pointer, Input.IsHeld(Key.MouseLeft), Input.WentDown(Key.MouseLeft)));
        Input.ReportTouch(1, new Vector2(40, 20), false);
        Frame.Step(0.02f);
        Assert.Equal((new Vector2(40, 20), true), (Input.Pointer, Input.WentUp(Key.MouseLeft)));

        // Who is left of two didn't press.
        Input.ReportTouch(2, new Vector2(80, 90), null);
        Frame.Step(0.02f);
        Assert.Equal((new Vector2(40, 20), false), (Input.Pointer, Input.IsHeld(Key.MouseLeft)));
        // Lifts the last finger, so that no touch is left for the next test.
        Input.ReportTouch(2, default, false);
        Frame.Step(0.02f);
    }

    [Fact]
    public void WhatWasPressedJustBeforeAllIsLetGoStaysNotHeld()
    {
        Input.ReportKey(Key.Alt, true);
        Input.ReportKey(Key.MouseLeft, true);
        Input.ReportTouch(5, Vector2.One, true);
        Input.ReportAllUp();
        Frame.Step(0.02f);
        Assert.False(Input.IsHeld(Key.Alt) || Input.IsHeld(Key.MouseLeft));
        Frame.Step(0.02f);
        Assert.Empty(Input.Touches);
    }
}
