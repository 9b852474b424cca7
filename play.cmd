@echo off
rem Builds the game and opens it. "play --help" lists what it can be told. The first time takes a few minutes.
cd /d "%~dp0"
dotnet publish src\Play -c Release -v quiet -p:PublishReadyToRun=true -o src\Play\bin\published
if errorlevel 1 (pause & exit /b 1)
start "" src\Play\bin\published\Ostrel.exe %*
